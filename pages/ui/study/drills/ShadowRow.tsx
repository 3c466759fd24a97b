/*
 * Draws one row for reading after the speaker: the original, the learner's takes, the recording
 * under way, a verdict and the microphone button. `ShadowRow` reads the `shadow` view from the
 * study state once and hands it to its parts. They keep nothing themselves; a press emits a
 * command, and what it brings about returns as a new view. All waveforms are measured with the
 * same `scaleMs`, so their widths can be compared.
 */
import type { CSSProperties } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import { originalLabel, recordingWidth, takeLabel, takeSummary, waveformWidth } from '../../drills';
import { Button, Icon, preventButtonFocus, titleWithKey, useUiLang } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import type { ShadowView, TakeRow } from '../../stores/study';
import styles from './ShadowRow.module.css';
import { originalWave, recordedWave, Waveform } from './Waveform';

/**
 * The `Record` type asks for a text for each phase, so a phase added to `ShadowView` won't compile
 * until it has one here.
 */
const PHASES: Readonly<Record<ShadowView['phase'], string>> = {
  original: '听原句',
  recording: '录音中',
  mine: '我的',
  compare: '原声',
  done: '轮到你读',
};

/**
 * Keeps one decimal and knows no minutes: 2340 gives 2.3″, 75000 gives 75.0″.
 */
const secondsText = (ms: number) => `${(ms / 1000).toFixed(1)}″`;

/** Both voices side by side, and the microphone. */
export function ShadowRow() {
  const view = useStudyState((state) => state.shadow);
  // Without a view the row is left out altogether, so the parts below can count on having one.
  if (!view) return null;
  const { phase, pass, passes, takes, recording, scaleMs } = view;
  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div
      role="group"
      aria-label="跟读"
      data-voices=""
      className={styles.place}
      onMouseDown={preventButtonFocus}
    >
      <div className={styles.row}>
        <span role="status" className="read-out">
          {PHASES[phase]}
        </span>
        <OriginalBar view={view} />
        {(takes.length > 0 || recording) && <span className={styles.divider} />}
        {takes.map((take) => (
          <TakeChip key={take.key} view={view} take={take} />
        ))}
        {recording && (
          <span className={styles.recording}>
            <b>{recording.no}</b>
            <span>
              <Waveform
                bars={recordedWave(recording.levels, recordingWidth(recording.ms, scaleMs))}
              />
            </span>
          </span>
        )}
        <span className={styles.said}>
          {passes > 0 && <span className={styles.pass}>{`第 ${pass}/${passes} 遍`}</span>}
          {!recording && <Verdict view={view} />}
        </span>
        <MicButton view={view} />
      </div>
    </div>
  );
}

interface PartProps {
  readonly view: ShadowView;
}

/**
 * Plays the speaker's voice. Its wave is made from the text and its length, not from recorded
 * levels as those of the takes are.
 */
function OriginalBar({ view: { original, scaleMs, playing } }: PartProps) {
  const { emit } = useStudy();
  // `playing` has three cases: null is silence, an object with a null key is the original, and any
  // other key is a take. Both tests are needed, or silence would pass for the original.
  const isPlaying = playing !== null && playing.key === null;
  return (
    <button
      type="button"
      aria-label={originalLabel(original.ms)}
      title="放原声"
      className={styles.voice}
      onClick={() => emit.control('shadowOriginal')}
    >
      <Icon name={isPlaying ? 'volume' : 'play'} size={16} />
      <Waveform
        bars={originalWave(original.text, waveformWidth(original.ms, scaleMs))}
        playing={isPlaying ? playing : null}
      />
      <span data-no-i18n="">{secondsText(original.ms)}</span>
    </button>
  );
}

/**
 * One take as a button. `selected` and `playing` are separate: a chip can stay pressed, as the one
 * chosen, while nothing sounds or while the original is heard.
 */
function TakeChip({ view, take }: PartProps & { readonly take: TakeRow }) {
  const { emit } = useStudy();
  const { key, no, ms, pace, levels } = take;
  // Handed on only when this very take sounds. With takes 1 and 2 and the key of 2 playing, chip 1
  // gets null and its wave stays uncoloured.
  const playing = view.playing?.key === key ? view.playing : null;
  return (
    <button
      type="button"
      aria-label={`${takeLabel(no, ms, pace)}，先放这一遍再放原声`}
      title={take.day ?? undefined}
      aria-pressed={view.selected === key}
      data-playing={playing ? '' : undefined}
      className={styles.voice}
      onClick={() => emit.shadowTake(key)}
    >
      <b>{no}</b>
      <Waveform bars={recordedWave(levels, waveformWidth(ms, view.scaleMs))} playing={playing} />
    </button>
  );
}

/**
 * Shown only while nothing is being recorded. A notice comes before the summary of the selected
 * take.
 */
function Verdict({ view: { notice, takes, selected } }: Pick<PartProps, 'view'>) {
  if (notice) {
    return (
      <span role="status" className={styles.notice}>
        <Icon name="info" size={15} />
        {notice}
      </span>
    );
  }
  // If no take has the selected key, this is undefined and the verdict draws nothing.
  const take = takes.find(({ key }) => key === selected);
  return take && <span className={styles.verdict}>{takeSummary(take.no, take.pace)}</span>;
}

/**
 * Starts and stops with the same `shadowMic` command; the receiver has to tell from its own state
 * which is meant. The button stands out while recording and in the phase 'done'. Its `--level` has
 * two decimals, 0.456 becoming 0.46, and is 0.00 without a recording.
 */
function MicButton({ view: { phase, recording } }: PartProps) {
  const { emit } = useStudy();
  useUiLang();
  const label = recording ? '停止录音' : '再读一遍';
  return (
    <Button
      kind={recording || phase === 'done' ? 'primary' : 'plain'}
      size="large"
      icon={recording ? 'stop' : 'mic'}
      aria-label={label}
      title={titleWithKey(label, keysOf('shadow'))}
      className={styles.mic}
      style={{ '--level': (recording?.level ?? 0).toFixed(2) } as CSSProperties}
      onClick={() => emit.control('shadowMic')}
    >
      {label}
    </Button>
  );
}
