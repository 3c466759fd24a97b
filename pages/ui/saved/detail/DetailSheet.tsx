/*
 * Frames a saved line or word with the actions that fit it: copy, share, speak, report, unsave and
 * open at its source. A Chosen value is turned by placeOf into one common shape, from which both
 * the report and the button to the source are made. Actions whose data is lacking are left out
 * rather than disabled. The outcome of a report and a failure to speak are told through
 * useSavedTools.
 */
import type { ReactNode } from 'react';
import { messageOf } from '../../../../src/outsideData/messageOf';
import { headOf, langOfSavedLine, type SavedLine, type SavedWord } from '../../../../src/saved';
import type { AnnotationReport } from '../../../../src/studyRecords';
import { Button, DotsMenu, IconButton, MenuDivider, MenuItem } from '../../kit';
import { addAnnotationReport } from '../../stores/annotationReports';
import { openElsewhereLabel } from '../savedTexts';
import { type SavedPlace, useSavedTools } from '../savedTools';
import { CopyButton, SheetFrame } from './SheetFrame';
import { speakSavedWord } from './speakSavedWord';

/** What the learner has chosen from a list. */
export type Chosen =
  | { readonly kind: 'line'; readonly line: SavedLine }
  | { readonly kind: 'word'; readonly word: SavedWord };

/**
 * Gives lines and words the same fields, though they are stored under different names: begin or ms
 * becomes ms, index or cueIndex becomes line, text or sentence becomes text.
 */
export function placeOf(chosen: Chosen): SavedPlace {
  if (chosen.kind === 'line') {
    const { platform, episodeId, begin: ms, index: line, text } = chosen.line;
    return { platform, episodeId, ms, line, text, lang: langOfSavedLine(chosen.line) };
  }
  // A word may lack its origin. The defaults are falsy, so callers can test episodeId by its
  // truth, but a ms or line of 0 may also mean unknown.
  const { platform = '', episodeId = '', ms = 0, cueIndex = 0, url, lang = 'ja' } = chosen.word;
  const { episodeTitle: title, sentence: text } = chosen.word;
  return { platform, episodeId, title, ms, line: cueIndex, text, url, lang };
}

/** Null for what is from no episode. */
function reportOf(chosen: Chosen): AnnotationReport | null {
  const { platform, episodeId, ms: begin, line: index } = placeOf(chosen);
  // A web page has no episode to report on, even if an id is stored.
  if (!episodeId || platform === 'web') return null;
  // The title comes from the chosen thing, because placeOf gives none for a line.
  const [title, text] =
    chosen.kind === 'line'
      ? [chosen.line.title, chosen.line.text]
      : [chosen.word.episodeTitle ?? '', chosen.word.sentence];
  // An empty text is left out as a key, since spreading an empty string adds nothing.
  return { kind: 'missing', platform, episodeId, title, index, begin, ...(text && { text }) };
}

interface DetailSheetProps {
  readonly chosen: Chosen;
  readonly onUnsave: () => void;
  /** Makes a picture of the line. */
  readonly onShare: (() => void) | undefined;
  readonly children: ReactNode;
}

/** One saved thing with all that can be done with it. */
export function DetailSheet({ chosen, onUnsave, onShare, children }: DetailSheetProps) {
  const { open, tell } = useSavedTools();
  const isLine = chosen.kind === 'line';
  // A line may have no text; then it can be neither copied nor made into a picture.
  const text = isLine ? chosen.line.text : headOf(chosen.word);
  const lang = (isLine ? chosen.line.lang : chosen.word.lang) ?? 'ja';
  const { platform, episodeId, url } = placeOf(chosen);
  // Only chooses the icon. Whether the button appears depends on an episode id or a url.
  const isElsewhere = platform === 'netflix' || platform === 'web';
  const report = reportOf(chosen);

  async function sendReport() {
    // The menu item exists only with a report, but the type still allows null here.
    if (!report) return;
    try {
      // Awaited, so that the learner reads of success only after the report is stored.
      await addAnnotationReport(report);
      tell('已记下');
    } catch (error) {
      console.warn('[Tessaline] 标注反馈没写进存储：', error);
      tell('没记上，请重试');
    }
  }
  const actions = (
    <>
      {text && <CopyButton text={text} lang={lang} />}
      {isLine && text && onShare && (
        <IconButton icon="picture" label="做成分享卡" onClick={onShare} />
      )}
      {!isLine && (
        <IconButton
          icon="speak"
          label="读这个词"
          onClick={() => {
            // The message of the error itself is shown here, unlike for a report, which has a
            // fixed text.
            speakSavedWord(chosen.word).catch((error) => {
              console.warn('[Tessaline] 读单词失败：', error);
              tell(messageOf(error));
            });
          }}
        />
      )}
      <DotsMenu
        label="更多"
        items={(close) => {
          // Wraps an act so that the menu closes first. Unsaving can take this whole sheet away,
          // so nothing should be left to do after it.
          const item = (act: () => void) => () => {
            close();
            act();
          };
          return (
            <>
              {report && (
                <>
                  <MenuItem icon="flag" onClick={item(() => void sendReport())}>
                    这里不对
                  </MenuItem>
                  <MenuDivider />
                </>
              )}
              <MenuItem icon="unsaved" onClick={item(onUnsave)}>
                取消收藏
              </MenuItem>
            </>
          );
        }}
      />
      {/* No way leads back to another program, or to its text on the screen. */}
      {(episodeId || url) && (
        <Button
          icon={isElsewhere ? 'external' : 'play'}
          title={platform === 'netflix' ? '在浏览器里打开这一集' : undefined}
          onClick={() => open(placeOf(chosen))}
        >
          {openElsewhereLabel(platform)}
        </Button>
      )}
    </>
  );
  return (
    <SheetFrame of={isLine ? chosen.line.id : chosen.word.id} actions={actions}>
      {children}
    </SheetFrame>
  );
}
