// Everything that drills the lines of a study, and who of them has the say.
import { isTextEpisode } from '../../../src/core/episode';
import { isJapanese } from '../../../src/settings/langPacks';
import type { RubyBlock } from '../../../src/text/words';
import {
  type CreateDrills,
  createPracticeSfx,
  type DrillControl,
  type DrilledLine,
  type Drills,
} from '../session';
import { createDictationDrill } from './dictationDrill';
import { createDictationReport } from './dictationReport';
import type { DrillStage } from './drillStage';
import { createFlowRunner } from './flowRunner';
import { flowStepsOf, flowTitleOf } from './flowTexts';
import { createLearnerFlows } from './learnerFlows';
import { createPracticeDrill } from './practiceDrill';
import { createShadowDrill } from './shadowing/shadowDrill';
import { type TypingTarget, typingTargetFor } from './typing';
import { findReviewLines } from './weakWords';

const SAME_FLASH_MS = 1500;

export const createDrills: CreateDrills = (study, onChange) => {
  const targets = new WeakMap<readonly RubyBlock[], TypingTarget>();
  const sound = createPracticeSfx(async () => {
    const { PRACTICE_SAMPLES } = await import('../../../src/practice/practiceSamples');
    return PRACTICE_SAMPLES;
  });
  /** The lines with hard words, while only they are dictated. */
  let review: ReadonlySet<number> | null = null;
  let isReviewStarting = false;
  /** The screen leads through the expressions itself. Here the player only keeps to each line. */
  let isQuick = false;
  let pass = 0;
  let lastFlash = { text: '', at: Number.NEGATIVE_INFINITY };

  function flash(text: string, ms?: number) {
    const now = performance.now();
    if (text === lastFlash.text && now - lastFlash.at < SAME_FLASH_MS) return;
    lastFlash = { text, at: now };
    study.flash(text, ms);
  }

  const cues = () => study.running()?.episode.primary.cues ?? [];

  function targetOf(index: number): TypingTarget | undefined {
    const running = study.running();
    const blocks = running?.analyses.lineAt(index)?.blocks;
    if (!blocks) return undefined;
    const isText = isTextEpisode(running.episode.id);
    const target = targets.get(blocks) ?? typingTargetFor(study.pack().id, blocks, isText);
    targets.set(blocks, target);
    return target;
  }

  const stage: DrillStage = {
    player: study.player,
    playback: () => study.running()?.playback,
    cues,
    hasReadings: () => (study.running()?.analyses.whole() ?? null) !== null,
    targetOf,
    findTypable(index) {
      const isWanted = (at: number) => !review || review.has(at);
      return cues().findIndex(
        (_, at) => at >= index && isWanted(at) && (targetOf(at)?.units.length ?? 0) > 0,
      );
    },
    now: () => performance.now(),
    flash,
    repaint: study.repaint,
    sound,
  };

  const report = createDictationReport(study);

  const practice = createPracticeDrill(stage, {
    onSwitch,
    onProgress: (progress) => study.screens()?.subtitles.setPracticeProgress(progress),
    onPassed: () => study.count('practice_pass'),
    isLed: leadOn,
  });

  const dictation = createDictationDrill(stage, {
    onSwitch() {
      if (dictation.isOn()) report.begin();
      else {
        report.end();
        review = null;
      }
      onSwitch();
    },
    onTyped: (view) => study.screens()?.subtitles.setDictation(view),
    onPoint: report.addPoint,
    onSentence(sentence) {
      report.addSentence(sentence);
      if (sentence.result === 'passed') study.count('dictation_pass');
    },
    onLoop(isOn) {
      report.addLoop();
      study.screens()?.subtitles.setRepeat(isOn, isOn ? 'loop' : study.settings().repeatCount);
    },
    doneText: () => (review ? '本集易错句练完了' : '本集听写完了'),
    leadOn,
  });

  const shadowing = createShadowDrill(
    {
      stage,
      recorder: study.host.recorder,
      mediaKey() {
        const id = study.running()?.episode.id;
        return id ? `${study.config.platform}:${id}` : '';
      },
      speed: () => Math.min(study.settings().speed, runner.rate() ?? Number.POSITIVE_INFINITY),
    },
    {
      onSwitch,
      onView: (view) => study.screens()?.subtitles.setShadow(view),
      onStepDone: leadOn,
    },
  );

  const runner = createFlowRunner({
    ...{ stage, practice, dictation, shadowing },
    repeatPass: () => pass,
    isLookingUp: study.isLookingUp,
    hasKana: () => isJapanese(study.pack().id),
    onChange: onSwitch,
    onLineDone: () => flows.countLine(),
    onFinish: (lines) => void flows.finish(lines),
  });

  /** A running flow takes over where a drill is through with a line. */
  function leadOn(): boolean {
    runner.stepDone();
    return runner.isOn();
  }

  /** Tells the panel how things stand. Only what differs reaches the screen. */
  function showFlow() {
    const panel = study.screens()?.subtitles;
    if (!panel) return;
    const [flow, status] = [runner.flow(), runner.status()];
    // During an advertisement a flow has no status: the panel keeps showing the last one.
    if (!flow || status) {
      panel.setFlow({
        on: flow !== null,
        step: status ? status.index + 1 : 0,
        total: flow?.steps.length ?? 0,
        title: flowTitleOf(flows.active(), flow && status && { flow, status }),
      });
    }
    panel.setFlowNow(status && flowStepsOf(status));
  }

  function showRepeat() {
    const panel = study.screens()?.subtitles;
    const { repeatCount } = study.settings();
    const step = runner.flow() && runner.status();
    const now = step?.steps[step.index];
    if (now?.kind === 'listen') panel?.setRepeat(now.plays > 1, now.plays);
    else if (dictation.isOn()) {
      panel?.setRepeat(dictation.isLooping(), dictation.isLooping() ? 'loop' : repeatCount);
    } else if (drills.isOn()) panel?.setRepeat(false, repeatCount);
  }

  function onSwitch() {
    const panel = study.screens()?.subtitles;
    panel?.setToggle('practice', practice.isOn());
    panel?.setToggle('dictation', dictation.isOn());
    panel?.setToggle('shadow', shadowing.isOn());
    panel?.setToggle('review', review !== null);
    panel?.setToggle('quick', isQuick);
    // Who listens without subtitles, perhaps to write the line down next, doesn't read it there either.
    study.screens()?.sidebar.setMask(dictation.isOn() || runner.subs() === 'none');
    study.host.setTyping(drills.isTyping());
    sound.setEnabled(study.settings().practiceSound);
    showFlow();
    showRepeat();
    onChange();
  }

  function setQuick(isOn: boolean) {
    if (isQuick === isOn) return;
    isQuick = isOn;
    study.screens()?.subtitles.setHeard(null);
    const playback = study.running()?.playback;
    playback?.setHold(isOn);
    if (isOn) {
      playback?.setRepeat(false, 1);
      playback?.setAutoPause(false);
    }
    onSwitch();
  }

  function stopDrills() {
    setQuick(false);
    practice.stop();
    dictation.stop();
    shadowing.stop();
  }

  function stopAll() {
    runner.stop();
    stopDrills();
  }

  async function startFlow() {
    stopDrills();
    const flow = flows.active();
    if (!flow) {
      flash('还没有学习流：先去设置里新建一套');
      return;
    }
    const episode = study.running()?.episode.id;
    const from = await flows.readPlace(flow, cues().length);
    if (study.running()?.episode.id !== episode || drills.isOn()) return;
    if (runner.start(flow, from) && from) {
      const { index = 0 } = runner.status() ?? {};
      study.flash(`接着刷：第 ${from.cue + 1} 句 · 第 ${index + 1} 步`);
    }
  }

  async function startReview() {
    const running = study.running();
    const analysis = running?.analyses.whole();
    if (!running || !analysis) {
      flash('读音还没准备好，稍等一下');
      return;
    }
    const found = await findReviewLines(study.ask, analysis.cues);
    const isSame = study.running()?.episode.id === running.episode.id;
    if (!isSame || runner.isOn() || study.isAdOn()) return;
    if (typeof found === 'string') {
      flash(found);
      return;
    }
    practice.stop();
    shadowing.stop();
    const before = review;
    review = found;
    // All of them, also those that were played already.
    if (dictation.startAt(stage.findTypable(0))) {
      study.flash(`易错重练：本集 ${found.size} 句（只练含易错词的句子）`);
      onSwitch();
    } else {
      review = before;
      flash('这一集没有可以重练的句子');
    }
  }

  /**
   * True while something else has the say, which the learner is told. What runs can be ended during
   * an advertisement too.
   */
  function isRefused(adText: string, isRunning: boolean): boolean {
    const isAdInTheWay = study.isAdOn() && !isRunning;
    if (runner.isOn()) flash('学习流进行中：先关掉学习流再单独练');
    else if (isAdInTheWay) flash(adText);
    return runner.isOn() || isAdInTheWay;
  }

  function toggle(drill: { isOn(): boolean; start(): boolean; stop(): void }, adText: string) {
    const wasOn = drill.isOn();
    if (isRefused(adText, wasOn)) return;
    stopDrills();
    if (!wasOn) drill.start();
  }

  const controls: Readonly<Record<DrillControl, () => void>> = {
    practice: () => toggle(practice, '广告结束后再练'),
    dictation: () => toggle(dictation, '广告结束后再听写'),
    shadow: () => toggle(shadowing, '广告结束后再跟读'),
    drillMode: () => toggle(practice.isOn() ? dictation : practice, '广告结束后再练'),
    flow() {
      if (runner.isOn()) runner.stop();
      else if (study.isAdOn()) flash('广告结束后再走学习流');
      else void startFlow();
    },
    review() {
      if (isReviewStarting || isRefused('广告结束后再重练', review !== null)) return;
      if (review) {
        dictation.stop();
        return;
      }
      isReviewStarting = true;
      void startReview().finally(() => {
        isReviewStarting = false;
      });
    },
    quick() {
      const wasOn = isQuick;
      if (!wasOn && study.isAdOn()) {
        flash('广告结束后再练');
        return;
      }
      stopAll();
      setQuick(!wasOn);
    },
    shadowStop: shadowing.stopRecording,
    shadowMine: () => shadowing.playTake(),
    shadowOriginal: shadowing.playOriginal,
    shadowMic: shadowing.pressMic,
  };

  function render(index: number): DrilledLine {
    // The flow leads the drills itself, and takes the learner's own way at its next tick.
    if (!runner.isOn() || index === runner.cue()) {
      practice.follow(index);
      dictation.follow(index);
    }
    runner.follow(index);
    shadowing.follow(index);
    return { practice: practice.view(), dictation: dictation.view(), subs: runner.subs() };
  }

  const flows = createLearnerFlows(study, showFlow);

  const drills: Drills = {
    isOn: () => runner.isOn() || drills.isTyping() || shadowing.isOn() || isQuick,
    isTyping: () => practice.isOn() || dictation.isOn(),
    playbackOwner() {
      if (runner.isOn()) return 'flow';
      if (practice.isOn()) return 'practice';
      if (dictation.isOn()) return 'dictation';
      if (isQuick) return 'quick';
      return shadowing.isOn() ? 'shadow' : null;
    },
    rate: runner.rate,
    render,
    tick() {
      sound.setEnabled(study.settings().practiceSound);
      practice.tick();
      dictation.tick();
      runner.tick();
      shadowing.tick();
      showFlow();
      flows.savePlace(runner);
    },
    settled(index) {
      runner.settled(index);
      shadowing.settled(index);
      if (isQuick) study.screens()?.subtitles.setHeard(index);
    },
    passed(now) {
      pass = now;
    },
    analysisReady() {
      practice.readingsCame();
      dictation.readingsCame();
    },
    suspend(on) {
      practice.suspend(on);
      dictation.suspend(on);
      runner.suspend(on);
      shadowing.suspend(on);
    },
    stopAll,
    control: (id) => controls[id](),
    toggleLoop() {
      if (!dictation.isOn()) return false;
      dictation.toggleLoop();
      return true;
    },
    playTake: shadowing.playTake,
    micKey() {
      if (!shadowing.isOn()) return false;
      shadowing.pressMic();
      return true;
    },
    key(event) {
      if (practice.key(event) || dictation.key(event)) return true;
      if (event.key !== 'Escape' || !shadowing.isOn() || runner.isOn()) return false;
      shadowing.stop();
      return true;
    },
    flowStep(key) {
      const isTaken = key === ']' ? runner.skipStep() : runner.replayCue();
      if (isTaken) flash(key === ']' ? '学习流：跳过这一步' : '学习流：重来这一句');
      return isTaken;
    },
    close() {
      flows.close();
      stopAll();
    },
  };
  return drills;
};
