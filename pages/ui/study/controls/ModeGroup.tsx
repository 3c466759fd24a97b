import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { formatShortcut } from '../../../../src/platform/shortcuts';
import { useObservable } from '../../kit';
import type { StudyCommands } from '../../session';
import { activeStudyMode, type StudyStore } from '../../stores/study';
import { BarButton } from './BarButton';
import { ControlGroup } from './ControlGroup';
import { STUDY_MODES } from './studyModes';

interface ModeGroupProps {
  readonly store: StudyStore;
  readonly emit: Pick<StudyCommands, 'mode'>;
  /** Their names stand beside the icons. */
  readonly hasText: boolean;
}

/** Switches between the ways to study, those that the study language has. */
export function ModeGroup({ store, emit, hasText }: ModeGroupProps) {
  const active = useObservable(store, activeStudyMode);
  const caps = useObservable(store, (state) => state.caps);
  const flow = useObservable(store, (state) => state.flow);
  return (
    <ControlGroup label="学习模式">
      {STUDY_MODES.filter(({ id }) => caps?.[id === 'shadow' ? 'practice' : id]).map(
        ({ id, label, icon, shortcut }) => {
          const isOn = id === active;
          const place = id === 'flow' && flow.on && flow.step > 0 && `${flow.step}/${flow.total}`;
          return (
            <BarButton
              key={id}
              label={label}
              title={isOn ? `退出${label}` : (id === 'flow' && flow.title) || label}
              shortcut={formatShortcut(shortcut, desktopPlatform())}
              icon={icon}
              text={
                hasText || place ? (
                  <>
                    {hasText && label}
                    {place && <span data-no-i18n="">{place}</span>}
                  </>
                ) : undefined
              }
              isOn={isOn}
              onClick={() => emit.mode(id)}
            />
          );
        },
      )}
    </ControlGroup>
  );
}
