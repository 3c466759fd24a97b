/*
 * Lays out side by side what a learner sees where subtitles are missing: first the offer of
 * subtitles in other languages, then one panel for each state a transcription job can be in here.
 * The states are fixed data handed straight to the panels, while a transcriber that does nothing
 * stands behind the buttons. Pressing start or stop can therefore open a dialog but never moves a
 * panel on to another state.
 */
import { type ReactNode, useMemo } from 'react';
import type { HolderInfo } from '../../../../src/reader/records';
import { setStudyLangOverride } from '../../../../src/settings/studyLang';
import { createObservable } from '../../../../src/state/observable';
import type { TranscribeJobStatus } from '../../../../src/transcription/jobStatus';
import { TooltipLayer } from '../../kit';
import { fileLangScope, resolveLangChoice } from '../../stores/chosenCaptions';
import {
  SubtitlesInOtherLanguages,
  type Transcriber,
  TranscribeStatus,
  useStopTranscribe,
} from '../../transcription';
import styles from './TranscriptionSample.module.css';

const HEIGHT = 192;
const running = { state: 'running', percent: 37, etaSec: 240 } as const;

/**
 * The key only names the panel. An undefined status means that there is no job yet. The start time
 * is worked out once, when the module loads, so that job began 2 minutes 10 seconds before.
 */
const STATES: Readonly<Record<string, TranscribeJobStatus | undefined>> = {
  none: undefined,
  queued: { state: 'queued', step: 'transcribe', percent: 0, etaSec: null },
  model: { ...running, step: 'model' },
  running: { ...running, step: 'transcribe', startedAt: Date.now() - 130_000 },
  stopped: { state: 'stopped', percent: 62, reason: '' },
  failed: { state: 'failed', percent: 62, reason: '硬盘空间不够' },
};

// no-i18n: the name of an episode
const HOLDER: HolderInfo = { kind: 'episode', key: 'market', title: '市場の朝は、天気の話から' };

function createSampleTranscriber(): Transcriber {
  // Stays empty: the panels get their status as a prop, not from this map. It is spread into files
  // below, which has to be an observable and a set of actions at once.
  const statuses = createObservable<ReadonlyMap<string, TranscribeJobStatus>>(new Map());
  return {
    holder: createObservable<HolderInfo | null>(HOLDER),
    stopHolder: async () => {},
    modelBytes: async () => 1,
    files: {
      ...statuses,
      want() {},
      check: async () => {},
      start: async () => {},
      stop: async () => {},
      onTranscriptDone: () => () => {},
    },
  };
}

const Panel = ({ children }: { readonly children: ReactNode }) => (
  <div className={styles.panel}>{children}</div>
);

/** What stands in place of missing subtitles: `?page=transcription`. */
export function TranscriptionSample() {
  // Runs while rendering and not in an effect, so the study language is already overridden when
  // the panels below first render. The empty list of dependencies keeps one transcriber for as
  // long as the page is mounted.
  const transcriber = useMemo(() => {
    setStudyLangOverride('ja');
    // no-i18n: a path
    void resolveLangChoice(fileLangScope('/films/潮待ちの町/03.mkv'));
    return createSampleTranscriber();
  }, []);
  // One set of controls serves all the panels, so its dialogs are rendered once, after them.
  const controls = useStopTranscribe(transcriber);
  return (
    <main className={styles.panels}>
      <Panel>
        <SubtitlesInOtherLanguages
          languages={['en']}
          nativeLang="zh-Hans"
          canTranscribe
          height={HEIGHT}
        />
      </Panel>
      {Object.entries(STATES).map(([name, status]) => (
        <Panel key={name}>
          <TranscribeStatus
            transcriber={transcriber}
            status={status}
            ownKey="film"
            height={HEIGHT}
            onStart={() => controls.start('film')}
            onStop={() => controls.stop('film', status)}
          />
        </Panel>
      ))}
      {controls.dialogs}
      <TooltipLayer />
    </main>
  );
}
