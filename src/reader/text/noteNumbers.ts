/** The number of a note, which stands raised and leads to it. */
export const NOTE_MARK = /^\s*(?:\[.*\]|[(（]?\d{1,3}[)）]?|[*†‡])\s*$/s;
