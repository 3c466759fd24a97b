/** Names the running build in reports: "mac-1.2.0", at most 20 characters. */
export function clientVersionTag(platform: string, version: string, dev = false): string {
  const known = /^[0-9A-Za-z.]{1,12}$/.test(version) ? version : '0.0.0';
  return `${platform}-${known}${dev ? '-dev' : ''}`.slice(0, 20);
}

export type BrowserFamily = 'safari' | 'firefox' | 'edge' | 'chrome';

export function browserFamily(userAgent: string, hint?: string): BrowserFamily {
  if (hint === 'safari' || hint === 'firefox') return hint;
  return /\bEdg(e|A|iOS)?\//.test(userAgent) ? 'edge' : 'chrome';
}

// In this order: phones and tablets also name the system that theirs grew out of.
const SYSTEMS = [
  [/iPad/, 'ipad'],
  [/iPhone|iPod/, 'iphone'],
  [/Android/, 'android'],
  [/CrOS/, 'cros'],
  [/Windows/, 'win'],
  [/Mac OS X|Macintosh/, 'mac'],
  [/Linux/, 'linux'],
] as const;
export type DeviceOs = (typeof SYSTEMS)[number][1];

export const deviceOsOf = (userAgent: string): DeviceOs | undefined =>
  SYSTEMS.find(([pattern]) => pattern.test(userAgent))?.[1];
