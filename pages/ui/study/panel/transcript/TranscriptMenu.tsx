/*
 * Offers what can be done with one line of a script: see it explained, ask the AI, save, share,
 * copy or report it. The first two and sharing appear only when the explain tab, an explainer or a
 * share callback is there. Each choice runs through item, which asks for the menu to close and
 * then acts. Copying and reporting finish later, so they tell their outcome by a flash message.
 */
import type { ComponentProps } from 'react';
import type { Cue } from '../../../../../src/core/cue';
import { refTimeOf } from '../../../../../src/core/referenceTime';
import { SAVE_VERB } from '../../../../../src/i18n';
import { Menu, MenuDivider, MenuItem, useObservable, useStudyLang, useUiLang } from '../../../kit';
import { useStudy } from '../../../session';
import { addAnnotationReport } from '../../../stores/annotationReports';
import { type ExplainModel, panelTabsStore } from '../../../stores/study';
import { copiedText, copyLabel } from '../../line/copiedText';
import type { AiExplainer } from '../ai/aiExplainer';
import { questionAbout } from '../ai/toldToTheAi';

/** Answers where a menu of this size stands. */
export type MenuPlace = ComponentProps<typeof Menu>['place'];

export interface TranscriptMenuProps {
  readonly explain: ExplainModel | undefined;
  readonly ai: AiExplainer | undefined;
  /** Makes a picture of a line to share. */
  readonly onShare?: (index: number) => void;
}

/** What can be done with a line of the script. */
export function TranscriptMenu({
  index,
  cue,
  isSaved,
  place,
  clipboard,
  onClose,
  ...props
}: TranscriptMenuProps & {
  readonly index: number;
  readonly cue: Cue;
  readonly isSaved: boolean;
  readonly place: MenuPlace;
  /** That of the window which has the focus. */
  readonly clipboard: Clipboard | undefined;
  readonly onClose: () => void;
}) {
  const { store, emit } = useStudy();
  const { explain, ai, onShare } = props;
  const studyLang = useStudyLang();
  const uiLang = useUiLang();
  const hasExplanations = useObservable(panelTabsStore).includes('explain');

  async function copy() {
    try {
      // Awaited inside the try, so that a refused write reaches the catch and the learner is told.
      await clipboard?.writeText(copiedText(cue.text));
      emit.flash('已复制');
    } catch {
      emit.flash('没复制成功');
    }
  }

  async function report() {
    // Only the explanation has the episode's title.
    const shown = explain?.store.get().shown;
    // Platform, episode id and title of a report all come from here, so without it nothing is
    // stored and the learner is asked to try again.
    if (!shown) {
      emit.flash('没记上，请重试');
      return;
    }
    const { platform, episodeId, title } = shown;
    try {
      await addAnnotationReport({
        kind: 'missing',
        platform,
        episodeId,
        title,
        index,
        begin: refTimeOf(cue),
        text: cue.text,
      });
      emit.flash('已记下');
    } catch (error) {
      // The cause goes to the console only; the learner gets the same message as when no episode
      // is shown.
      console.warn('[Tessaline] 标注反馈没写进存储：', error);
      emit.flash('没记上，请重试');
    }
  }

  // Makes a click handler of an action. An action that returns a promise is passed with void, so
  // it has to catch its own failures, as copy and report do.
  const item = (act: () => void) => () => {
    onClose();
    act();
  };
  return (
    <Menu label="这句的操作" place={place} onClose={onClose}>
      {hasExplanations && (
        <MenuItem
          icon="explain"
          onClick={item(() => {
            // The tab event carries no index, so the line itself has to be sent by this call.
            emit.line(index);
            emit.tab('explain');
          })}
        >
          看讲解
        </MenuItem>
      )}
      {ai && (
        <MenuItem
          icon="ai"
          onClick={item(() => {
            // The state is read at the click and not subscribed to, so its changes do not redraw
            // an open menu. The tab is opened even when no question comes of the line.
            const question = questionAbout(store.get(), index);
            if (question) ai.explain(question);
            emit.tab('explain');
          })}
        >
          让 AI 讲这句
        </MenuItem>
      )}
      <MenuItem icon={isSaved ? 'saved' : 'unsaved'} onClick={item(() => emit.cueSave(index))}>
        {isSaved ? '取消收藏' : <span data-no-i18n="">{SAVE_VERB[uiLang]}</span>}
      </MenuItem>
      {onShare && (
        <MenuItem icon="external" onClick={item(() => onShare(index))}>
          做成分享卡
        </MenuItem>
      )}
      <MenuItem icon="copy" onClick={item(() => void copy())}>
        {copyLabel(studyLang)}
      </MenuItem>
      <MenuDivider />
      <MenuItem icon="flag" onClick={item(() => void report())}>
        这里不对
      </MenuItem>
    </Menu>
  );
}
