/** Opens a quotation, rather than ending one. */
const OPENING_QUOTE = /(?<=^|[\s「『（])"/g;

/** Each line may be another speaker's: - はい */
const SPEAKER = /(?<=^\s*)-/gm;

const ANY = /[-!?()[\]"–—♪♫♬♡♥]|\.\./;

/**
 * Marks as the dictionary knows them, character for character: for !, ( and ♪ it finds nouns, and what
 * stands beside a noun is another word. 何? is なに, but 何 before a noun なん.
 */
export const foldMarks = (text: string) =>
  ANY.test(text)
    ? text
        .replace(OPENING_QUOTE, '“')
        .replaceAll('"', '”')
        .replace(/[!?()[\]]/g, (mark) => String.fromCharCode(mark.charCodeAt(0) + 0xfee0))
        .replace(SPEAKER, '―')
        .replace(/[–—]/g, '―')
        .replace(/[♪♫♬♡♥]|(?<=\.)\.|\.(?=\.)/g, '…')
    : text;
