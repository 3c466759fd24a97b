/** The sender identity on every relayed message. */
export const RUNTIME_ID = 'tessaline-desktop';

/** The sender address of the host's own questions; no page can have it. */
export const DESKTOP_MAIN_URL = 'app://main/';

/** One request on its way to the other page. */
export interface RuntimeDelivery {
  readonly id: number;
  /** The request as JSON text, exactly as the sender passed it. */
  readonly body?: string;
  readonly sender: { readonly id: string; readonly url: string };
}

export type RuntimeResult =
  { readonly ok: true; readonly body?: string } | { readonly ok: false; readonly error: string };
