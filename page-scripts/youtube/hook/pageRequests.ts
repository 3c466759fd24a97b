// Listens to the page's own requests. The page must never notice: whatever fails here stays here.

export interface SeenAnswer {
  readonly address: string;
  readonly status: number;
  readonly requestBody: () => Promise<unknown>;
  readonly text: () => Promise<string>;
}

export interface RequestListener {
  isWanted(address: string): boolean;
  hear(answer: SeenAnswer): void | Promise<void>;
}

const isOk = (status: number) => status >= 200 && status < 300;

function quietly(run: () => void | Promise<void>): void {
  try {
    Promise.resolve(run()).catch(() => {});
  } catch {
    // The page's call goes on.
  }
}

const addressOf = (input: unknown): string =>
  input instanceof Request ? input.url : String(input);

/** Hears the good answers to fetch calls. */
export function listenToFetch(listeners: readonly RequestListener[]): void {
  const pageFetch = window.fetch;
  const heardFetch = function (this: unknown, ...args: Parameters<typeof fetch>) {
    const [input, init] = args;
    const address = addressOf(input);
    const wanted = listeners.filter((listener) => listener.isWanted(address));
    // A request object's body can be read only once, so a copy must be made before.
    const copy =
      wanted.length > 0 && input instanceof Request && !init?.body ? input.clone() : null;
    const answer: Promise<Response> = Reflect.apply(pageFetch, this, args);
    for (const listener of wanted) {
      quietly(async () => {
        const { status, ...response } = copyOf(await answer);
        if (!isOk(status)) return;
        const requestBody = async () => init?.body ?? copy?.text();
        await listener.hear({ address, status, requestBody, ...response });
      });
    }
    return answer;
  };
  // Some pages freeze it. Then nobody hears them, and all else works.
  Reflect.set(window, 'fetch', heardFetch);
}

function copyOf(response: Response) {
  const copy = response.clone();
  return { status: copy.status, text: () => copy.text() };
}

const textOf = (request: XMLHttpRequest): string =>
  request.responseType === '' || request.responseType === 'text'
    ? request.responseText
    : JSON.stringify(request.response);

/** Hears the good answers to request objects; `onOpen` hears of each one when it begins. */
export function listenToRequestObjects(
  listeners: readonly RequestListener[],
  onOpen: (address: string) => void,
): void {
  const { open, send } = XMLHttpRequest.prototype;
  const addresses = new WeakMap<XMLHttpRequest, string>();
  XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, ...args: unknown[]) {
    quietly(() => {
      const address = String(args[1]);
      addresses.set(this, address);
      onOpen(address);
    });
    return Reflect.apply(open, this, args);
  };
  XMLHttpRequest.prototype.send = function (this: XMLHttpRequest, body) {
    quietly(() => {
      const address = addresses.get(this) ?? '';
      const wanted = listeners.filter((listener) => listener.isWanted(address));
      if (wanted.length === 0) return;
      const requestBody = async () => body;
      this.addEventListener('load', () => {
        const { status } = this;
        for (const listener of isOk(status) ? wanted : []) {
          quietly(() =>
            listener.hear({ address, status, requestBody, text: async () => textOf(this) }),
          );
        }
      });
    });
    return Reflect.apply(send, this, [body]);
  };
}
