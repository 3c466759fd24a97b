// Switches that the host adds before the browser starts.
const switches = new Map<string, string>();

export const commandLine = {
  appendSwitch: (name: string, value = '') => void switches.set(name, value),
  appendArgument: (value: string) => void switches.set(value.replace(/^--/, ''), ''),
  hasSwitch: (name: string) => switches.has(name),
  getSwitchValue: (name: string) => switches.get(name) ?? '',
  removeSwitch: (name: string) => void switches.delete(name),
};

/** The rule that sends host names astray is joined with our own, so it is handed out apart. */
const RESOLVER_RULES = 'host-resolver-rules';

export const resolverRules = (): string => switches.get(RESOLVER_RULES) ?? '';

export const switchFlags = (): string[] =>
  [...switches]
    .filter(([name]) => name !== RESOLVER_RULES)
    .map(([name, value]) => (value === '' ? `--${name}` : `--${name}=${value}`));
