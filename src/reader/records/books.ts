/** Where a book's text comes from. */
export type BookRef =
  | { readonly gutenberg: number }
  /** The address of its card or text page. */
  | { readonly aozora: string }
  /** A book that the learner brought. */
  | { readonly local: string };

export interface ShelfBook {
  readonly id: string;
  readonly title: string;
  readonly author: string;
  readonly cover: string | null;
  readonly audio: { readonly librivoxId: number; readonly secs: number } | null;
  readonly text: BookRef | null;
  readonly about?: string;
}

export interface ShelfPage {
  readonly books: readonly ShelfBook[];
  readonly more: boolean;
  /** One of the two sides, recordings or texts, did not answer. */
  readonly partial?: true;
}

export interface AudioChapter {
  readonly title: string;
  readonly audioUrl: string;
  readonly secs: number | null;
  readonly reader: string;
}

export interface AudioBook {
  readonly about: string;
  readonly chapters: readonly AudioChapter[];
  readonly page: string | null;
  readonly rssUrl: string;
  readonly subscribedKey: string | null;
}

export interface BookChapter {
  readonly title: string;
  readonly paras: readonly string[];
}

export interface ChapterOutline {
  readonly title: string;
  readonly chars: number;
}

export type BookFormat = 'epub' | 'mobi' | 'fb2' | 'docx' | 'odt' | 'rtf' | 'txt' | 'html' | 'md';

/** A book file as its parser reads it. */
export interface ParsedBook {
  readonly title: string;
  readonly author: string;
  /** As the file declares it. */
  readonly language: string | null;
  readonly format: BookFormat;
  readonly chapters: readonly BookChapter[];
}

/** A book that the learner brought. */
export interface LocalBook {
  readonly id: string;
  readonly title: string;
  readonly author: string;
  readonly lang: string | null;
  readonly format: BookFormat;
  readonly addedAt: number;
  readonly chars: number;
}

export type BookFileReason =
  'format' | 'pdf' | 'drm' | 'empty' | 'broken' | 'large' | 'read' | 'full';

export interface BookImportResult {
  readonly added: readonly LocalBook[];
  readonly failed: readonly { readonly name: string; readonly reason: BookFileReason }[];
}
