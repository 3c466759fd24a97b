import { useEffect, useRef, useState } from 'react';
import { langPackOf, normalizeLangCode } from '../../../../src/settings/languagesToStudy';
import { isTranscribing } from '../../../../src/transcription/jobStatus';
import {
  Button,
  findViewPlace,
  HelpMark,
  Icon,
  Menu,
  MenuDivider,
  MenuItem,
  placeBeside,
  useObservable,
} from '../../kit';
import { useStudyState } from '../../session';
import { isCinemaLayout } from '../../stores/study';
import { RememberedLang, type Transcriber } from '../../transcription';
import type { ViewControl } from '../view/viewControl';
import type { ViewState } from '../view/viewState';
import styles from './TrackChooser.module.css';
import { useTranscriptStart } from './useTranscriptStart';

interface TrackChooserProps {
  readonly view: ViewControl;
  readonly transcriber: Pick<Transcriber, 'modelBytes'>;
}

const LOADING = '字幕加载中……';

function labelOf({ phase, using }: ViewState): string {
  if (phase === 'loading') return LOADING;
  if (using === 'whisper') return 'Whisper 转写';
  return using?.kind === 'asr' ? '自动字幕（可能听错）' : '人工字幕';
}

/** Which subtitles are studied, and the way to others. */
export function TrackChooser({ view, transcriber }: TrackChooserProps) {
  const state = useObservable(view);
  const opener = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const isCinema = useStudyState(isCinemaLayout);
  const { start, question } = useTranscriptStart(view, transcriber);
  const { phase, using } = state;
  // In a cinema only what the learner waits for stands beside the video.
  if (isCinema && phase === 'ready') return null;
  if (phase === 'loading' && using === null) {
    return (
      <div role="status" className={styles.tag}>
        <Icon name="clock" />
        {LOADING}
        <HelpMark label="字幕要等多久" text="视频先放着，字幕好了就出来；有广告时要等广告放完" />
      </div>
    );
  }
  if (phase !== 'ready' && phase !== 'loading') return null;
  return (
    <div className={styles.tag}>
      <Button
        ref={opener}
        size="small"
        icon="subtitles"
        title="换字幕"
        aria-haspopup="menu"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        {labelOf(state)}
        <span className={styles.chevron}>
          <Icon name="chev" size={14} />
        </span>
      </Button>
      {phase === 'ready' && <LineCount />}
      {isOpen && (
        <Menu
          label="字幕"
          onClose={() => setIsOpen(false)}
          place={(size, window) => {
            const button = opener.current?.getBoundingClientRect() ?? new DOMRect();
            const place = placeBeside(button, size, window, { side: 'above', align: 'left' });
            return belowPicture(place, button.top);
          }}
        >
          <TrackItems
            view={view}
            state={state}
            onTranscribe={start}
            onDone={() => setIsOpen(false)}
          />
        </Menu>
      )}
      {question}
    </div>
  );
}

const GAP = 8;

/** Over the picture the menu would hide it: a longer one scrolls. */
function belowPicture(place: ReturnType<typeof placeBeside>, foot: number) {
  const picture = findViewPlace(document)?.getBoundingClientRect();
  const top = Math.max(place.top, (picture?.bottom ?? 0) + GAP);
  return { ...place, top, maxHeight: foot - GAP - top };
}

function LineCount() {
  const count = useStudyState(({ list }) => list.cues.length);
  const active = useStudyState(({ list }) => list.active);
  if (count === 0) return null;
  const line = active < 0 ? '–' : String(active + 1).padStart(String(count).length, '0');
  return <span className={styles.count}>{`第 ${line}/${count} 句`}</span>;
}

interface TrackItemsProps {
  readonly view: ViewControl;
  readonly state: ViewState;
  readonly onTranscribe: () => void;
  readonly onDone: () => void;
}

function TrackItems({ view, state, onTranscribe, onDone }: TrackItemsProps) {
  const { tracks, using, transcript, remembered, scope, channel } = state;
  // Looked for anew: the learner may study another language by now.
  useEffect(() => void view.transcript.look(false), [view]);
  const studied = tracks.flatMap((track) => {
    const lang = normalizeLangCode(track.lang);
    return lang ? [{ track, name: langPackOf(lang).nativeName }] : [];
  });
  const rememberedLang = remembered && normalizeLangCode(remembered.lang);
  const pick = (run: () => void) => () => {
    onDone();
    run();
  };
  return (
    <>
      {studied.map(({ track, name }) => {
        const { lang, kind } = track;
        const isOn =
          using !== null && using !== 'whisper' && using.lang === lang && using.kind === kind;
        return (
          <MenuItem
            key={`${lang}|${kind}`}
            isRadio
            isOn={isOn}
            onClick={pick(() => {
              if (!isOn) view.captions.switchTo({ lang, kind });
            })}
          >
            {kind === 'asr' ? `YouTube 自动字幕 · ${name}` : `YouTube 字幕 · ${name}`}
          </MenuItem>
        );
      })}
      {studied.length > 0 && <MenuDivider />}
      {isTranscribing(transcript) && 'percent' in transcript ? (
        <MenuItem isRadio isOn={using === 'whisper'} onClick={pick(view.transcript.stop)}>
          {`Whisper 转写中 ${Math.round(transcript.percent)}% · 点这里停止`}
        </MenuItem>
      ) : (
        <MenuItem
          isRadio
          isOn={using === 'whisper'}
          onClick={pick(transcript.state === 'done' ? view.transcript.use : onTranscribe)}
        >
          {transcript.state === 'done' ? 'Whisper 转写' : '用 Whisper 转写这个视频'}
        </MenuItem>
      )}
      {transcript.state === 'done' && transcript.canBeRemade && (
        <MenuItem icon="reload" onClick={pick(onTranscribe)}>
          重新转写
        </MenuItem>
      )}
      {rememberedLang && (
        <>
          <MenuDivider />
          <RememberedLang
            role="menuitem"
            lang={rememberedLang}
            groupName={(scope?.group && (scope.groupName || channel)) || ''}
            onForget={pick(view.captions.forget)}
          />
        </>
      )}
    </>
  );
}
