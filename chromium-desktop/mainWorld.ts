// The site's own world, as far as the host has a hand in it. The host's scripts live in a world apart,
// which the site cannot see; this end runs functions of theirs beside the site's own. It runs as text
// before the site's scripts, so it may use nothing from outside itself.

export interface MainWorldSetup {
  /** Names the events between the two worlds; the site does not know it. */
  readonly key: string;
}

export interface MainWorldAnswer {
  readonly value?: unknown;
  readonly error?: string;
}

// The host's code is compiled without the DOM's names.
interface WorldEvent {
  readonly detail: string;
}
interface NavigateEvent {
  readonly destination: { readonly url: string };
  preventDefault(): void;
}
interface MainWorld {
  readonly navigation: {
    addEventListener(type: 'navigate', hear: (event: NavigateEvent) => void): void;
  };
  open: (url?: unknown, name?: unknown, features?: unknown) => null;
  readonly document: {
    addEventListener(type: string, hear: (event: WorldEvent) => void): void;
    dispatchEvent(event: unknown): void;
  };
  readonly CustomEvent: new (type: string, setup: { readonly detail: string }) => unknown;
  readonly trustedTypes: {
    createPolicy(
      name: string,
      rules: { readonly createScript: (text: string) => string },
    ): { createScript(text: string): string };
  };
  readonly Element: { readonly prototype: Record<string, unknown> };
  readonly HTMLVideoElement: { readonly prototype: Record<string, unknown> };
}

export function runMainWorldSide({ key }: MainWorldSetup): void {
  const page = globalThis as unknown as MainWorld;
  const { document, CustomEvent } = page;
  // The site may put its own functions in the place of these.
  const { parse, stringify } = JSON;
  const { apply } = Reflect;
  // biome-ignore lint/security/noGlobalEval: text is all that crosses from world to world
  const run = eval;
  const policy = page.trustedTypes.createPolicy(key, { createScript: (text) => text });
  const say = (name: string, detail: string) =>
    document.dispatchEvent(new CustomEvent(`${key}-${name}`, { detail }));

  document.addEventListener(`${key}-run`, ({ detail }) => {
    let answer: MainWorldAnswer;
    try {
      answer = { value: run(policy.createScript(detail)) };
    } catch (error) {
      answer = { error: String(error) };
    }
    say('answer', stringify(answer) ?? '{}');
  });

  // The host hears of the wish; a view has no windows of its own.
  page.open = (url = '', name = '', features = '') => {
    say('open', stringify({ url: `${url}`, name: `${name}`, features: `${features}` }));
    return null;
  };

  // The browser would ask the visitor whether another program may open it, and stand still meanwhile.
  page.navigation.addEventListener('navigate', (event) => {
    const { url } = event.destination;
    if (/^(?:https?|about|blob|data|javascript):/.test(url)) return;
    event.preventDefault();
    say('leave', url);
  });

  let isAllowed = false;
  document.addEventListener(`${key}-permission`, ({ detail }) => {
    isAllowed = parse(detail) === true;
  });
  // The browser has no switch for this one.
  const guard = (owner: Record<string, unknown>, name: string) => {
    const enter = owner[name] as (...args: unknown[]) => unknown;
    owner[name] = function (this: unknown, ...args: unknown[]) {
      isAllowed = false;
      say('fullscreen', '');
      if (!isAllowed) return Promise.reject(new TypeError('Permissions check failed'));
      return apply(enter, this, args);
    };
  };
  for (const { prototype } of [page.Element, page.HTMLVideoElement]) {
    for (const name of Object.getOwnPropertyNames(prototype)) {
      if (/^(?:request|webkitRequest|webkitEnter)Full ?screen$/i.test(name)) guard(prototype, name);
    }
  }
}
