import type { IpcMainEvent, IpcMainInvokeEvent, WebContents } from 'electron';

export type ChannelSender = Pick<IpcMainInvokeEvent | IpcMainEvent, 'sender' | 'senderFrame'>;

const trusted = new Set<WebContents>();

/** Registers one of our own pages as a sender, until it is destroyed. */
export function addTrusted(page: WebContents): void {
  trusted.add(page);
  page.once('destroyed', () => trusted.delete(page));
}

/** Only our own pages may speak to the host, and only while the sending frame shows one of them. */
export function isTrusted({ sender, senderFrame }: ChannelSender): boolean {
  if (!trusted.has(sender) || !senderFrame?.url) return false;
  const address = URL.parse(senderFrame.url);
  return address?.protocol === 'app:' && address.host === 'ui';
}
