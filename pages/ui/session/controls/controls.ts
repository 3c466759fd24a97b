/*
 * Turns each control of the learner into a settings change, a playback move or a drill. A press
 * goes through one entry point, which checks the study language, counts the use, brings the player
 * to the visible line where that matters, and then runs an action from a table or hands the
 * control to the drills. Toggles read the current settings, flash the outcome and save just the
 * changed fields. While a flow or dictation owns playback, pause and repeat settings stay as they
 * are and a notice says why.
 */
import { isOverlayLayout, type StoredSettings } from '../../../../src/settings/allDefaults';
import {
  autoPauseLabel,
  isRepeating,
  type RepeatCount,
  speedLabel,
} from '../../../../src/settings/choices/speedAndRepeat';
import type { LangCaps } from '../../../../src/settings/languagesToStudy';
import { translationRequests, translatorName } from '../../../../src/translation';
import { setCinema } from '../../stores/subtitlePlace';
import type { SpeedAndRepeats } from '../playback';
import type { SavedThings } from '../saved';
import type { DrillControl, StudyControl } from '../screens/commands';
import type { SessionSettings } from '../sessionSettings';
import type { Study } from '../study';
import type { Painter } from '../subtitles';

/** What the study language must offer for a control. */
const CONTROL_CAPS: Readonly<Partial<Record<StudyControl, readonly (keyof LangCaps)[]>>> = {
  practice: ['practice'],
  drillMode: ['practice', 'dictation'],
  dictation: ['dictation'],
  review: ['sidebarExplain'],
  flow: ['flow'],
};

const onOrOff = (on: boolean) => (on ? '开' : '关');

/** What begins at the current line, or beside it. */
const FROM_LINE: ReadonlySet<StudyControl> = new Set<StudyControl>([
  'prev',
  'next',
  'flow',
  'practice',
  'dictation',
  'shadow',
  'quick',
]);

/** What the learner does with buttons, menus and keys. */
export interface Controls {
  use(id: StudyControl): void;
  setRepeatCount(count: RepeatCount): void;
  setSpeed(speed: number, isFinal: boolean): void;
}

export function createControls(
  study: Study,
  deps: {
    readonly settings: SessionSettings;
    readonly playback: SpeedAndRepeats;
    readonly painter: Painter;
    readonly saved: SavedThings;
  },
): Controls {
  const { settings: store, playback, painter, saved } = deps;
  // Callers don't wait for the save, so notices are worded from the new value and not read back
  // from the settings.
  const save = (change: StoredSettings) => void store.save(change);

  /** Says who decides in place of the learner. True when somebody does. */
  function isDecided(byFlow: string, byDictation: string): boolean {
    // Practice, shadow and quick can own playback too, but they don't block the learner here: for
    // them the answer is false and nothing is flashed.
    const owner = study.drills().playbackOwner();
    if (owner === 'flow') study.flash(byFlow);
    if (owner === 'dictation') study.flash(byDictation);
    return owner === 'flow' || owner === 'dictation';
  }

  function toggleAutoPause() {
    if (isDecided('学习流进行中：自动暂停由学习流安排', '听写中：自动暂停由听写安排')) return;
    const { autoPause, repeat, repeatCount: count } = study.settings();
    const on = !autoPause;
    // With repeat on, a count of 3 and auto-pause off, the notice says that playback will stop
    // after 3 plays. An endless loop has no last play, so it gets the short notice.
    if (isRepeating(repeat, count) && count !== 'loop') {
      study.flash(`自动暂停：${onOrOff(on)} · 读满 ${count} 遍${on ? '停下' : '接着放'}`);
    } else study.flash(`自动暂停：${onOrOff(on)}`);
    save({ autoPause: on });
  }

  // Takes the state as arguments because it runs before the save; auto-pause isn't being changed,
  // so that one is read from the settings.
  function flashRepeat(on: boolean, count: RepeatCount) {
    if (!on) study.flash('复读：关');
    else if (count === 'loop') study.flash('复读：一直循环');
    else study.flash(`复读 ×${count} · ${autoPauseLabel(study.settings().autoPause)}`);
  }

  function toggleRepeat() {
    // In dictation the drill switches its own loop and answers true, so the learner's stored
    // repeat setting is left alone.
    if (study.drills().toggleLoop()) return;
    if (study.drills().playbackOwner() === 'flow') {
      study.flash('学习流进行中：复读由学习流安排');
      return;
    }
    const { repeat, repeatCount } = study.settings();
    flashRepeat(!repeat, repeatCount);
    save({ repeat: !repeat });
  }

  function toggleMask() {
    const maskSecondary = !study.settings().maskSecondary;
    study.flash(`遮挡翻译：${onOrOff(maskSecondary)}`);
    save({ maskSecondary });
  }

  async function toggleTranslation() {
    // Without a translator the value is undefined, so the request is to switch it on.
    const on = !study.translator()?.enabled;
    try {
      const answer = await translationRequests.toggle({ on });
      // An answer with `opened` means that a page for setting up the service came up, so no on or
      // off state is announced.
      if ('opened' in answer) study.flash('在新标签页里配好翻译服务');
      else study.flash(`机翻：${onOrOff(on)}（${translatorName(study.translator())}）`);
    } catch (error) {
      console.warn('[Tessaline] 切换机翻失败：', error);
      study.flash('机翻没有切换成功');
    }
  }

  function toggleSubtitleArea() {
    const { subtitleArea } = study.settings();
    // In an overlay layout the button leads out of it: cinema is switched off and the area is set
    // to shown, whatever its stored value. Elsewhere it simply flips.
    if (isOverlayLayout(study.settings())) {
      void setCinema(false);
      save({ subtitleArea: true });
    } else save({ subtitleArea: !subtitleArea });
  }

  function toggleSidebar() {
    const { sidebar, insideSidebar } = study.settings();
    // The sidebar has one setting for overlay layouts and another for the rest, so toggling it in
    // one doesn't alter the other.
    const isInside = isOverlayLayout(study.settings());
    save(isInside ? { insideSidebar: !insideSidebar } : { sidebar: !sidebar });
  }

  function togglePracticeSound() {
    const practiceSound = !study.settings().practiceSound;
    study.flash(`练习音效：${onOrOff(practiceSound)}`);
    save({ practiceSound });
  }

  /** Drills need the place below the picture, and nobody would see them while the study is off. */
  function runDrill(id: DrillControl) {
    if (!study.screens()) return;
    const { subtitleArea } = study.settings();
    // The area is asked for before the drill starts. Overlay layouts are left as they are.
    if (!subtitleArea && !isOverlayLayout(study.settings())) save({ subtitleArea: true });
    study.drills().control(id);
  }

  const current = () => study.running()?.playback;

  const actions: Readonly<Record<Exclude<StudyControl, DrillControl>, () => void>> = {
    prev: () => current()?.prev(),
    replay: () => current()?.replay(),
    next: () => current()?.next(),
    // With no episode running the index is -1, which stands for no line.
    saveLine: () => saved.toggleLine(current()?.currentIndex() ?? -1),
    autoPause: toggleAutoPause,
    repeat: toggleRepeat,
    maskSecondary: toggleMask,
    reveal: painter.reveal,
    mt: () => void toggleTranslation(),
    practiceSound: togglePracticeSound,
    subtitleArea: toggleSubtitleArea,
    sidebar: toggleSidebar,
    mode() {}, // the host has changed the page over: here it is only counted
  };
  // Narrows the id for the table lookup; whatever has no entry of its own is a drill control.
  const isOwn = (id: StudyControl): id is keyof typeof actions => Object.hasOwn(actions, id);

  return {
    use(id) {
      const { caps } = study.pack();
      // One missing capability is enough to refuse: drill mode needs both practice and dictation.
      // Refused presses return before they are counted.
      if (CONTROL_CAPS[id]?.some((cap) => !caps[cap])) {
        study.flash('这个功能目前只有日语有');
        return;
      }
      study.count('feature', id);
      // A running drill keeps its own place, so the jump is skipped then. The tick after it lets
      // playback take in the new position before the action asks for the current line.
      if (FROM_LINE.has(id) && study.player.goToSight && !study.drills().isOn()) {
        study.player.goToSight();
        current()?.tick();
      }
      if (isOwn(id)) actions[id]();
      else runDrill(id);
    },
    setRepeatCount(repeatCount) {
      if (isDecided('学习流进行中：复读由学习流安排', '听写中：一直循环听，不分遍数')) return;
      flashRepeat(true, repeatCount);
      // Choosing a count also turns repeat on, so picking 5 while repeat is off starts repeating
      // five times.
      save({ repeat: true, repeatCount });
    },
    setSpeed(speed, isFinal) {
      // While the speed is still being chosen it is just previewed, with no notice and no save.
      if (!isFinal) {
        playback.preview(speed);
        return;
      }
      study.flash(`语速 ${speedLabel(speed)}`);
      save({ speed });
    },
  };
}
