// A rules document: patterns of casual speech as data. One comes with the application, newer ones
// are downloaded. Every `re`, `exclude` and `macros` text is the source of a regular expression.

export const SUBTEXT = 'subtext';

/** How a match must sit on the analyser's tokens. */
export type RuleUnit = 'word' | 'prefix' | 'ending' | 'any';

/** Standard forms that a fixed text cannot give. */
export type SpecialRewrite =
  'ra-nuki' | 'append' | 'append-u' | 'adj-stem-tsu' | 'stem-map' | 'n-verb';

/**
 * Conditions on the tokens at a match. Lists hold prefixes of a token's part of speech (`…Xpos`) or
 * conjugated form (`prevConj`).
 */
export interface RuleGuard {
  readonly xpos?: readonly string[];
  readonly xposNot?: readonly string[];
  readonly xposHas?: readonly string[];
  readonly tokenText?: readonly string[];
  readonly prevXpos?: readonly string[];
  readonly prevXposNot?: readonly string[];
  readonly prevConj?: readonly string[];
  readonly nextXpos?: readonly string[];
  readonly lemmaRe?: string;
  readonly prevLemmaNot?: string;
  readonly nextLemmaNot?: string;
  /** Tested on the whole line. */
  readonly textNot?: string;
  /** The match must begin a token. */
  readonly tokenStart?: boolean;
  /** The match must not begin inside the stem of a conjugated word. */
  readonly outsideStem?: boolean;
}

export interface NoteTexts {
  readonly written?: string;
  readonly mean?: string;
  readonly origin?: string;
  readonly feel?: string;
  readonly ex?: string;
}

export interface SubtextNote {
  readonly gist?: string;
  readonly scene?: string;
  readonly listen?: string;
  readonly reply?: string;
}

export interface RuleVariant extends NoteTexts {
  readonly toLabel?: string;
}

export interface Rule extends NoteTexts {
  readonly id: string;
  readonly cat: string;
  readonly re: string;
  /** A match that overlaps a match of this pattern is dropped. */
  readonly exclude?: string;
  readonly retired?: boolean;
  readonly unit?: RuleUnit;
  readonly guard?: RuleGuard;
  readonly special?: SpecialRewrite;
  readonly to?: string;
  /** Standard form per matched text; the lookup table of `stem-map`. */
  readonly map?: Readonly<Record<string, string>>;
  /** Hits with different standard forms are different expressions. */
  readonly groupBy?: 'to';
  /** The special rewrite may move the hit's start back to the start of its token. */
  readonly wide?: boolean;
  readonly variants?: Readonly<Record<string, RuleVariant>>;
  /** A lower priority is shown first. */
  readonly subtext?: SubtextNote & { readonly priority?: number };
  readonly toLabel?: string;
  readonly writtenMap?: Readonly<Record<string, string>>;
}

export interface StyleRule {
  readonly id: string;
  readonly tag: string;
  readonly re?: string;
  readonly exclude?: string;
  readonly guard?: RuleGuard;
  readonly unit?: RuleUnit;
  /** In place of `re`: tokens whose conjugated form begins with this. */
  readonly tokenConj?: string;
  readonly tokenTextNot?: string;
  /** What must follow the token. */
  readonly tokenAfter?: string;
}

export interface RuleCategory {
  readonly label: string;
  readonly short?: string;
  readonly desc: string;
  readonly color?: string;
  readonly toLabel?: string;
  readonly unit?: RuleUnit;
}

export interface StyleTagInfo {
  readonly label: string;
  readonly group: string;
  readonly desc: string;
}

export interface RulesChecks {
  readonly version: number;
  /** Spliced into patterns wherever `{NAME}` stands. */
  readonly macros?: Readonly<Record<string, string>>;
  /** Key order is the display order, here and in the two style tables. */
  readonly categories: Readonly<Record<string, RuleCategory>>;
  readonly styleGroups?: Readonly<Record<string, string>>;
  readonly styleTags?: Readonly<Record<string, StyleTagInfo>>;
  /** A hit of this category, or of this rule, also speaks for this style tag. */
  readonly styleFromHits?: Readonly<Record<string, string>>;
  readonly styleRules?: readonly StyleRule[];
  /** Greetings and calls, which say nothing about the style of a sentence's predicate. */
  readonly interjections?: string;
  /** Earlier rules win an overlap. */
  readonly rules: readonly Rule[];
}
