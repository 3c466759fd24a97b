import { channelHandleUrl } from '../youtube/address';
import { withoutFeedScheme } from './feedSchemes';

/** Makes an address of what the learner typed or pasted; null when it is none. */
export function toUrl(typed: string): string | null {
  const text = withoutFeedScheme(typed.trim());
  if (text === '' || /\s/.test(text)) return null;
  const address = /^https?:\/\//i.test(text) ? text : `https://${text}`;
  return URL.parse(address)?.hostname.includes('.') ? address : null;
}

/** The same, and a bare "@name" is a channel of the video site. */
export const typedUrl = (typed: string): string | null => channelHandleUrl(typed) ?? toUrl(typed);
