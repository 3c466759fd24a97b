// What the learning panel's two models offer to the study session and to the tabs.

import type { ReferenceTime } from '../../../../src/core/times';
import type { Observable } from '../../../../src/state/observable';
import type { RecentLine } from '../../../../src/studyRecords';
import type { ExplainService } from '../../../../src/text/requests';
import type { RuleHit, StyleTag } from '../../../../src/text/rules';

/** Names a line from anywhere: `episodeKey` is `<platform>:<episode id>`. */
export interface LineTarget {
  readonly episodeKey: string;
  readonly index: number;
  readonly begin: ReferenceTime;
}

/** The current line as the explanation tab tells about it. */
export interface ExplainLine {
  readonly platform: string;
  readonly episodeId: string;
  readonly title: string;
  readonly index: number;
  readonly begin: ReferenceTime;
  readonly text: string;
  readonly hits: readonly RuleHit[];
  readonly subtext: readonly RuleHit[];
  readonly styles: readonly StyleTag[];
  readonly state: 'ready' | 'loading' | 'failed';
  /** Null where the subtitle area shows the translation itself. */
  readonly translation: {
    readonly text: string;
    readonly lang: string;
    readonly mt: boolean;
    readonly source?: string;
  } | null;
}

/** The lines of an episode with all that was found in them. */
export interface ExplainEpisode {
  readonly platform: string;
  readonly episodeId: string;
  readonly title: string;
  readonly duration?: ReferenceTime;
  readonly lines: readonly {
    readonly index: number;
    readonly begin: ReferenceTime;
    readonly text: string;
    readonly hits: readonly RuleHit[];
  }[];
}

export interface ExplainModelState {
  readonly shown: ExplainLine | null;
  /** Another number for every change of `shown`. */
  readonly renderId: number;
  /** What was reported in this run, by report key. */
  readonly reported: ReadonlySet<string>;
  /** The button that reports an expression nobody marked. */
  readonly missing: 'idle' | 'pending' | 'done' | 'failed';
  readonly recent: { readonly episodeKey: string | null; readonly items: readonly RecentLine[] };
  readonly reports: { readonly count: number; readonly hint: string };
  readonly view: ExplainService;
  /** Null until it was read. */
  readonly noticeDismissed: boolean | null;
}

/** The explanation tab. The session feeds `study`; the tab reads `store` and uses `actions`. */
export interface ExplainModel {
  readonly store: Observable<ExplainModelState>;
  readonly study: {
    setCurrent(line: ExplainLine | null): void;
    setEpisode(episode: ExplainEpisode | null): void;
    setExplain(service: ExplainService): void;
    destroy(): void;
  };
  /** Without a hit it is about one that is missing. */
  reportKeyOf(line: ExplainLine, hit: RuleHit | null): string;
  readonly actions: {
    dismissNotice(): void;
    replay(): void;
    /** Fails when the report was not stored. */
    reportWrong(hit: RuleHit): Promise<void>;
    reportMissing(): void;
    playRecent(episodeKey: string, line: RecentLine): void;
    exportReports(): void;
    /** At once: the learner confirms it before, by `CLEAR_REPORTS_QUESTION`. */
    clearReports(): void;
  };
}

export interface CasualSpeechState {
  readonly episode: ExplainEpisode | null;
  /** Played up to here. */
  readonly seen: ReferenceTime;
  readonly scope: 'seen' | 'all';
  /** A category id or `all`. */
  readonly cat: string;
}

/** Casual speech: the expressions of the whole episode. */
export interface CasualSpeechModel {
  readonly store: Observable<CasualSpeechState>;
  setEpisode(episode: ExplainEpisode | null): void;
  setSeen(episodeKey: string, seen: ReferenceTime): void;
  readonly actions: {
    setScope(scope: CasualSpeechState['scope']): void;
    setCat(cat: string): void;
    play(target: LineTarget): void;
  };
}
