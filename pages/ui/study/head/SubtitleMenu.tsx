/*
 * Shows the episode's name with its subtitle file on a button, and opens a menu to pick another
 * file, remake the transcript, set the encoding or shift the timing. The menu holds only whether
 * it is open: the values come from `state`, changes go out through `film`, and the new state comes
 * back as props. The remembered language at the foot is different, as it is read from a store of
 * its own. Sections appear only when their data is there, so without `subs` the list, encoding and
 * timing are left out.
 */
import { useId, useRef, useState, useSyncExternalStore } from 'react';
import {
  type FileLanguage,
  SHIFT_STEP,
  type SubtitleEncoding,
  type SubtitleMenuState,
  subtitleEncodingLabels,
  subtitleEncodings,
} from '../../../../src/local/subtitles';
import {
  isChinese,
  langPackOf,
  normalizeLangCode,
} from '../../../../src/settings/languagesToStudy';
import { Icon, IconButton, MenuDivider, Popover, Select } from '../../kit';
import {
  dropLangChoice,
  getLangChoiceState,
  subscribeLangChoice,
} from '../../stores/chosenCaptions';
import { RemakeTranscript, RememberedLang, type Transcriber } from '../../transcription';
import type { FilmSource, FilmState } from '../filmSource';
import styles from './SubtitleMenu.module.css';

/**
 * Both are narrowed to what the menu uses, so it depends on no other part of the film's state or
 * source.
 */
interface SubtitleMenuProps {
  readonly state: Pick<FilmState, 'label' | 'offsetMs' | 'path' | 'subs'>;
  readonly film: Pick<FilmSource, 'swapSub' | 'chooseSub' | 'setEncoding' | 'nudgeOffset'>;
  readonly transcriber: Transcriber | undefined;
}

/**
 * Searches `options` only. A primary file that is not among them has no name here, and the button
 * then shows an empty one.
 */
const nameOfPrimary = ({ primary, options }: SubtitleMenuState) =>
  options.find(({ path }) => path === primary)?.name;

/**
 * The sign is written by hand and the number is made absolute, so a minus cannot appear twice.
 * 1500 gives "+1.5 秒", −300 gives "−0.3 秒", and 0 has no sign. One decimal is shown, so 40 reads
 * "+0.0 秒".
 */
function offsetText(ms: number): string {
  const sign = ms > 0 ? '+' : ms < 0 ? '−' : '';
  return `${sign}${(Math.abs(ms) / 1000).toFixed(1)} 秒`;
}

/** The files that have the line to study, then those that nobody has read yet. */
function filesOf({ studyLang, options, others }: SubtitleMenuState) {
  // Every code that `isChinese` accepts is looked up as 'zh', the one name that files use for it;
  // other codes are used as they are.
  const lang: FileLanguage = isChinese(studyLang) ? 'zh' : (studyLang as FileLanguage);
  // A file in two languages is marked as such; any other that passes the filter is labelled with
  // the language being studied.
  const label = (found: FileLanguage) =>
    found === 'bilingual' ? '双语' : langPackOf(studyLang).label;
  // An option without the studied language is dropped from the list, even if it is the primary
  // one, and then no radio is checked. The files in `others` are not filtered, because their
  // languages are not known yet.
  return [
    ...options
      .filter((option) => option.languages.includes(lang))
      .map((option) => ({ ...option, label: label(option.lang) })),
    ...others.map((other) => ({ ...other, label: '文件夹里的字幕' })),
  ];
}

/** Names the episode with its subtitle file, and changes how the file is read. */
export function SubtitleMenu({ state, film, transcriber }: SubtitleMenuProps) {
  // This `path` is for remaking the transcript, which is not offered when it is null. Inside the
  // file list, `path` and `label` mean those of each file instead.
  const { label, offsetMs, path, subs } = state;
  const [isOpen, setIsOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  // Radios with the same name exclude one another across the page, so each menu needs a name of
  // its own.
  const group = useId();
  const close = () => setIsOpen(false);
  return (
    <>
      <button
        ref={button}
        type="button"
        title="换字幕"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        className={styles.button}
        onClick={() => setIsOpen(!isOpen)}
      >
        <span className={styles.names}>
          <span data-no-i18n="">{label}</span>
          {label && subs && ' · '}
          {subs &&
            (subs.primary ? (
              <span data-no-i18n="">{nameOfPrimary(subs)}</span>
            ) : (
              <span>没有字幕</span>
            ))}
        </span>
        <Icon name="chev" size={13} />
      </button>
      {isOpen && (
        <Popover opener={button} label="字幕" onClose={close} className={styles.menu}>
          {subs && (
            <div role="radiogroup" aria-label="字幕">
              {filesOf(subs).map(({ path, name, label }) => (
                // Each episode may have its "English.srt", in a folder of its own.
                <label key={path} className={styles.file} title={path} data-no-i18n-attrs="">
                  <input
                    type="radio"
                    name={group}
                    checked={path === subs.primary}
                    onChange={async () => {
                      // The menu closes only once the choice has succeeded. If `chooseSub`
                      // resolves to false it stays open, and the check mark stays with
                      // `subs.primary`.
                      if (await film.chooseSub(path)) close();
                    }}
                  />
                  <span className={styles.check}>
                    {path === subs.primary && <Icon name="check" />}
                  </span>
                  <span className={styles.name} data-no-i18n="">
                    {name}
                  </span>
                  <span className={styles.label}>{label}</span>
                </label>
              ))}
            </div>
          )}
          <button
            type="button"
            className={styles.file}
            onClick={() => {
              // Closes first, so the menu is not left open over whatever `swapSub` brings up.
              close();
              film.swapSub();
            }}
          >
            <span className={styles.check}>
              <Icon name="folder" />
            </span>
            换字幕…
          </button>
          {transcriber && path !== null && (
            <RemakeTranscript
              transcriber={transcriber}
              path={path}
              className={styles.file}
              icon={
                <span className={styles.check}>
                  <Icon name="cues" />
                </span>
              }
            />
          )}
          {subs && subs.options.length > 0 && (
            <>
              <MenuDivider />
              {(subs.suspicious || subs.encoding !== 'auto') && (
                <div className={styles.row}>
                  <span>编码</span>
                  <Select
                    label="编码"
                    value={subs.encoding}
                    options={[
                      { value: 'auto', label: '自动' },
                      ...subtitleEncodings.map((value) => ({
                        value,
                        label: subtitleEncodingLabels[value],
                      })),
                    ]}
                    onChoose={(value) => {
                      // The value is checked against the known encodings before the cast below,
                      // and an unknown one changes nothing.
                      const isKnown =
                        value === 'auto' || subtitleEncodings.some((id) => id === value);
                      // Focus is let go before the encoding changes. Going back to 'auto' removes
                      // this whole row unless the file is suspicious, and the focused control
                      // would go with it.
                      (document.activeElement as HTMLElement | null)?.blur();
                      if (isKnown) film.setEncoding(value as SubtitleEncoding | 'auto');
                    }}
                  />
                </div>
              )}
              <div className={styles.row}>
                <span>字幕时间</span>
                <span className={styles.offset}>
                  <IconButton
                    size="small"
                    icon="minus"
                    label={SHIFT_STEP.earlier}
                    onClick={() => film.nudgeOffset(-SHIFT_STEP.ms)}
                  />
                  <output>{offsetText(offsetMs)}</output>
                  <IconButton
                    size="small"
                    icon="plus"
                    label={SHIFT_STEP.later}
                    onClick={() => film.nudgeOffset(SHIFT_STEP.ms)}
                  />
                </span>
              </div>
            </>
          )}
          <ChosenLanguage onDone={close} />
        </Popover>
      )}
    </>
  );
}

/** A language that was chosen once for the film or its folder. */
function ChosenLanguage({ onDone }: { readonly onDone: () => void }) {
  // React compares the snapshots by identity, so `getLangChoiceState` has to return the same
  // object until something changes.
  const { scope, remembered } = useSyncExternalStore(subscribeLangChoice, getLangChoiceState);
  // Nothing remembered, or a code that normalizes to nothing, hides the divider along with the
  // entry.
  const lang = remembered && normalizeLangCode(remembered.lang);
  if (!lang) return null;
  return (
    <>
      <MenuDivider />
      <RememberedLang
        lang={lang}
        groupName={scope?.groupName ?? ''}
        onForget={() => {
          // The menu closes without waiting for the choice to be dropped. A failure is therefore
          // only logged, and the menu does not open again.
          onDone();
          dropLangChoice().catch((error) => console.warn('[Tessaline] 选过的字幕没忘掉：', error));
        }}
      />
    </>
  );
}
