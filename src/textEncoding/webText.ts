import { decodeDocument } from './decodeText';

/** What a server sent, with the type that it gave it. */
export interface WebBody {
  readonly bytes: Uint8Array;
  readonly contentType: string;
}

export function textOf({ bytes, contentType }: WebBody): string {
  const charset = contentType.match(/charset\s*=\s*["']?([\w-]+)/i)?.[1];
  return decodeDocument(bytes, charset);
}
