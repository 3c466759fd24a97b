import { readFileSync } from 'node:fs';

/** How this start was asked to run. Packaged builds ignore the development variables. */
export interface RunMode {
  readonly dev: boolean;
  /** An automated run: its windows are never activated. */
  readonly inactive: boolean;
  /** Windows shows them without activation; elsewhere they stay hidden. */
  readonly inactiveShown: boolean;
  readonly mute: boolean;
  readonly skipLogin: boolean;
  /** Switches that the bridge script reads. */
  readonly pageArgs: readonly string[];
}

export function readRunMode(facts: {
  readonly packaged: boolean;
  readonly platform: NodeJS.Platform;
  readonly env: NodeJS.ProcessEnv;
}): RunMode {
  const dev = !facts.packaged;
  const isOn = (name: string) => dev && facts.env[name] === '1';
  const inactive = isOn('TESSALINE_INACTIVE');
  return {
    dev,
    inactive,
    inactiveShown: inactive && facts.platform === 'win32',
    mute: isOn('TESSALINE_MUTE'),
    skipLogin: devSkipLogin(facts.packaged, facts.env),
    pageArgs: dev ? pageArgs(facts.env, inactive) : [],
  };
}

function pageArgs(env: NodeJS.ProcessEnv, inactive: boolean): string[] {
  const args = ['--tessaline-dev'];
  const isKnown = inactive ? env.TESSALINE_ONBOARD !== '1' : env.TESSALINE_ONBOARD === '0';
  if (isKnown) args.push('--tessaline-no-onboard');
  const hasMini = inactive ? env.TESSALINE_MINI === '1' : env.TESSALINE_MINI !== '0';
  if (!hasMini) args.push('--tessaline-no-mini');
  if (env.TESSALINE_E2E === '1' && env.TESSALINE_LOGIN_WALL !== '1') {
    args.push('--tessaline-no-login-wall');
  }
  if (devSkipLogin(false, env)) args.push('--tessaline-no-account');
  if (env.TESSALINE_START) args.push(`--tessaline-start=${env.TESSALINE_START}`);
  if (env.TESSALINE_SAMPLE) {
    args.push(`--tessaline-sample=${encodeURIComponent(env.TESSALINE_SAMPLE)}`);
  }
  if (env.TESSALINE_DEPLOYMENT) {
    // Tests talk to servers of their own with the pages that everybody gets.
    args.push(`--tessaline-deployment=${readFileSync(env.TESSALINE_DEPLOYMENT, 'utf8')}`);
  }
  return args;
}

/** Development starts may skip the sign-in; a packaged application never does. */
export const devSkipLogin = (
  isPackaged: boolean,
  environment: Readonly<Record<string, string | undefined>>,
) => !isPackaged && environment.TESSALINE_DEV_SKIP_LOGIN === '1';
