// Everything that drills the lines of a study, and who of them has the say.
import { isJapanese } from '../../../src/settings/languagesToStudy';
import { type CreateDrills, createPracticeSfx } from '../session';
import { createDictationDrill } from './dictation/dictationDrill';
import { createDictationReport } from './dictation/dictationReport';
import { createReviewDrill } from './dictation/trickyWordsDictation';
import { createDrillControls } from './drillControls';
import { createDrillPanel } from './drillPanel';
import { type DrillSet, isAnyOn, isTyping } from './drillSet';
import { createDrillStage } from './drillStage';
import { createFlowRunner } from './flows/flowRunner';
import { createLearnerFlows } from './flows/learnerFlows';
import { createQuickHold } from './quickReviewHold';
import { createShadowDrill } from './shadowing/shadowDrill';
import { createTypingDrill } from './typingDrill';
import { keyActions } from './whatKeysDo';

/**
 * Builds the drills of a study around one stage and one sound, and answers the single set of
 * methods through which the caller drives them. The parts need each other in circles: dictation's
 * callbacks use review and the runner, which are made after it. Such later constants are therefore
 * read inside functions, and none of those may run before the constant is set. Moving a read out
 * of its arrow function would throw.
 */
export const createDrills: CreateDrills = (study, onChange) => {
  // The last number given to passed, which the runner reads through repeatPass.
  let pass = 0;
  const subtitles = () => study.screens()?.subtitles;
  const sound = createPracticeSfx(async () => {
    const { PRACTICE_SAMPLES } = await import('../../../src/practice/practiceSamples');
    return PRACTICE_SAMPLES;
  });
  const stage = createDrillStage(study, sound, (index) => review.includes(index));

  const practice = createTypingDrill(stage, {
    onSwitch,
    onProgress: (progress) => subtitles()?.setPracticeProgress(progress),
    onPassed: () => study.count('practice_pass'),
    isLed: leadOn,
  });

  const report = createDictationReport(study);
  const dictation = createDictationDrill(stage, {
    onSwitch() {
      if (dictation.isOn()) report.begin();
      else {
        report.end();
        // The review is typed through the dictation, so it can't go on without it.
        review.end();
      }
      onSwitch();
    },
    onTyped: (view) => subtitles()?.setDictation(view),
    onPoint: report.addPoint,
    onSentence(sentence) {
      report.addSentence(sentence);
      if (sentence.result === 'passed') study.count('dictation_pass');
    },
    onLoop(isOn) {
      report.addLoop();
      // With the loop off, the subtitles get the repeat count of the settings.
      subtitles()?.setRepeat(isOn, isOn ? 'loop' : study.settings().repeatCount);
    },
    doneText: () => (review.isOn() ? '本集易错句练完了' : '本集听写完了'),
    leadOn,
  });
  const review = createReviewDrill({
    study,
    stage,
    isFlowOn: () => runner.isOn(),
    // Dictation is left out, since the review starts its lines through it.
    stopOthers() {
      practice.stop();
      shadowing.stop();
    },
    dictateFrom: dictation.startAt,
    onSwitch,
  });

  const shadowing = createShadowDrill(
    {
      stage,
      recorder: study.host.recorder,
      // Platform and episode id joined by a colon; empty while no episode is running.
      mediaKey() {
        const id = study.running()?.episode.id;
        return id ? `${study.config.platform}:${id}` : '';
      },
      // The slower of the two wins: a setting of 1.25 and a flow rate of 0.8 give 0.8. Without a
      // flow rate, infinity leaves the setting as it is.
      speed: () => Math.min(study.settings().speed, runner.rate() ?? Number.POSITIVE_INFINITY),
    },
    { onSwitch, onView: (view) => subtitles()?.setShadow(view), onStepDone: leadOn },
  );
  const quick = createQuickHold(study, onSwitch);

  const runner = createFlowRunner({
    stage,
    practice,
    dictation,
    shadowing,
    repeatPass: () => pass,
    isLookingUp: study.isLookingUp,
    hasKana: () => isJapanese(study.pack().id),
    onChange: onSwitch,
    onLineDone: () => flows.countLine(),
    onFinish: (lines) => void flows.finish(lines),
  });
  /** A running flow takes over where a drill is through with a line. */
  function leadOn(): boolean {
    // Asked in this order on purpose: if the step just done ended the flow, the answer is false
    // and the drill leads on by itself.
    runner.stepDone();
    return runner.isOn();
  }

  // The set is handed over as a function because it can't exist yet: it holds flows, which in turn
  // need the panel.
  const panel = createDrillPanel(study, () => drills);
  const flows = createLearnerFlows(study, panel.showFlow);
  const drills: DrillSet = { practice, dictation, review, shadowing, quick, runner, flows };
  const controls = createDrillControls(study, stage, drills);

  // Runs when a drill or flow goes on or off. Host, sound and panel are brought up to date before
  // the caller hears of it.
  function onSwitch() {
    study.host.setTyping(isTyping(drills));
    sound.setEnabled(study.settings().practiceSound);
    panel.showSwitches();
    onChange();
  }

  return {
    isOn: () => isAnyOn(drills),
    isTyping: () => isTyping(drills),
    // The first match wins, so a flow owns the playback even while a drill that it leads is on.
    playbackOwner() {
      if (runner.isOn()) return 'flow';
      if (practice.isOn()) return 'practice';
      if (dictation.isOn()) return 'dictation';
      if (quick.isOn()) return 'quick';
      return shadowing.isOn() ? 'shadow' : null;
    },
    rate: runner.rate,

    render(index) {
      // The flow leads the drills itself, and takes the learner's own way at its next tick.
      if (!runner.isOn() || index === runner.cue()) {
        practice.follow(index);
        dictation.follow(index);
      }
      runner.follow(index);
      shadowing.follow(index);
      // Read after the follow calls, so the views carry what those have changed.
      return { practice: practice.view(), dictation: dictation.view(), subs: runner.subs() };
    },
    tick() {
      // Read again on each tick, so a changed setting is heard without switching a drill.
      sound.setEnabled(study.settings().practiceSound);
      practice.tick();
      dictation.tick();
      runner.tick();
      shadowing.tick();
      panel.showFlow();
      flows.savePlace(runner);
    },
    settled(index) {
      runner.settled(index);
      shadowing.settled(index);
      quick.settled(index);
    },
    passed(now) {
      pass = now;
    },
    analysisReady() {
      practice.readingsCame();
      dictation.readingsCame();
    },
    suspend(on) {
      for (const each of [practice, dictation, runner, shadowing]) each.suspend(on);
    },
    pause: runner.pause,
    stopAll: controls.stopAll,
    control: (id) => controls[id](),
    ...keyActions(drills, stage),
    close() {
      flows.close();
      controls.stopAll();
    },
  };
};
