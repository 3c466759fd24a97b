/*
 * Shows the caption line once for each colour theme, all on one page. The captions share a single
 * film and a single study, so they show the same moment, while each has its own settings to
 * change. Settings, film and study are made once, when the component first draws, and later
 * drawings reuse them.
 */
import { type CSSProperties, useMemo } from 'react';
import { floatThemes } from '../../../../src/settings/choices/subtitleColors';
import { setStudyLangOverride } from '../../../../src/settings/studyLang';
import { createObservable } from '../../../../src/state/observable';
import { TooltipLayer } from '../../kit';
import { StudyContext } from '../../session';
import { parseFloatSettings } from '../../stores/appearance';
import { GlobalCaption } from '../../study';
import styles from './CaptionThemes.module.css';
import { createSampleFilm } from './sampleFilm';
import { createSampleStudy } from './sampleStudy';

/** The line over other applications, in each of its colours: `?page=captions`. */
export function CaptionThemes() {
  const { film, study, looks } = useMemo(() => {
    setStudyLangOverride('ja');
    const film = createSampleFilm();
    const study = createSampleStudy('ja', film);
    study.show(1);
    // One look per theme, in the order of `floatThemes`, which is why the drawing below can find
    // the key and tint of a look by its index. Since each look is an observable of its own,
    // changing one caption leaves the others as they are.
    const looks = floatThemes.map(({ id: globalTheme }) => {
      const look = createObservable(parseFloatSettings({ globalTheme }));
      return { ...look, set: look.patch };
    });
    return { film, study, looks };
  }, []);
  return (
    <StudyContext value={study}>
      <main className={styles.desk}>
        {looks.map((look, index) => (
          <div
            key={floatThemes[index]?.id}
            style={{ '--gc-tint': floatThemes[index]?.tint } as CSSProperties}
          >
            <GlobalCaption
              look={look}
              media={film}
              panel={{ isOn: false, toggle() {} }}
              copyText={(text) => navigator.clipboard.writeText(text)}
              onGlobal={() => {}}
              onSettings={() => {}}
              onDrag={() => {}}
              onDragReset={() => {}}
            />
          </div>
        ))}
        <TooltipLayer />
      </main>
    </StudyContext>
  );
}
