/*
 * Draws the bar's buttons for what is shown of a line and where it stands. What is lit comes from
 * the study state and from the props, and most clicks go out through `emit`, so a button changes
 * its look once the state has changed; the panel button calls its own toggle instead. `can`
 * decides which buttons are missing, which are off and what their tooltips say.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import type { PlayedMedia } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { SECONDARY_OFF } from '../../stores/study';
import { mtSourceLabel } from '../subtitles/translationTexts';
import { BarButton } from './BarButton';
import type { BarSwitch } from './barSwitch';
import { ControlGroup } from './ControlGroup';
import { PlaceHint } from './PlaceHint';
import styles from './StudyControls.module.css';
import type { ControlAvailability } from './whatControlsCanDo';

interface DisplayGroupProps {
  readonly media: PlayedMedia;
  /**
   * With `noStudy` the mask button and the place hint disappear, while translation, subtitle area
   * and mode stay visible but off. A non-empty `reason` then replaces their usual tooltips; an
   * empty one falls through to them.
   */
  readonly can: ControlAvailability;
  /**
   * When false, `text` becomes false too, which BarButton treats as a button with the icon alone.
   */
  readonly hasText: boolean;
  readonly isArticle: boolean;
  readonly isCinema: boolean;
  readonly hasPicture: boolean;
  /**
   * Undefined where the page has no panel to switch, and then the button is left out.
   */
  readonly panel: BarSwitch | undefined;
  /** The settings stand beside the page. */
  readonly hasSettings: boolean;
}

/** What is shown of a line, and where. */
export function DisplayGroup(props: DisplayGroupProps) {
  const { emit } = useStudy();
  // `hasSettings` stays in `props` and is read once below, where it tells the place hint that
  // something covers its spot.
  const { media, can, hasText, isArticle, isCinema, hasPicture, panel } = props;
  // Compared with `true` below, so a missing toggle counts as off. The mask also shows as off
  // while the secondary line is unavailable, even if its toggle is still set, and it loses its
  // shortcut then.
  const toggles = useStudyState((state) => state.toggles);
  // Matters for videos outside cinema mode; in an article or in cinema mode the button for the
  // area is not drawn.
  const hasArea = useStudyState(({ display }) => display.subtitleArea);
  const mtSource = useStudyState((state) => state.mtSource);
  return (
    <ControlGroup label="显示">
      {!can.noStudy && (
        <BarButton
          label="遮中文"
          icon="maskSecondary"
          text={hasText && '遮中文'}
          title={can.isSecondaryOff ? SECONDARY_OFF : '遮住中文'}
          shortcut={can.isSecondaryOff ? undefined : keysOf('maskSecondary')}
          isOn={toggles.maskSecondary === true && !can.isSecondaryOff}
          isOff={can.isSecondaryOff}
          onClick={() => emit.control('maskSecondary')}
        />
      )}
      <BarButton
        label="机翻"
        icon="translate"
        text={hasText && '机翻'}
        title={can.reason || mtSourceLabel(mtSource)}
        isOn={toggles.mt === true}
        isOff={can.noStudy}
        onClick={() => emit.control('mt')}
      />
      <span className={styles.gap} />
      {!isCinema && !isArticle && (
        <BarButton
          label="字幕区"
          icon="subtitleArea"
          title={can.reason || '打开 / 关闭字幕区'}
          isOn={hasArea}
          isOff={can.noStudy}
          onClick={() => emit.control('subtitleArea')}
        />
      )}
      {panel && (
        <BarButton
          label="学习面板"
          icon="sidebar"
          shortcut={keysOf('explain')}
          isOn={panel.isOn}
          onClick={panel.toggle}
        />
      )}
      <span className={styles.place}>
        <BarButton
          label={isArticle ? '专注模式' : '影院模式'}
          icon="modeInside"
          title={can.reason || undefined}
          shortcut={can.reason ? undefined : keysOf('cinema')}
          isOn={isCinema}
          isOff={can.noStudy}
          onClick={() => emit.mode('cinema')}
        />
        {!can.noStudy && !isArticle && (isCinema || hasPicture) && (
          <PlaceHint media={media} isCinema={isCinema} isCovered={props.hasSettings} />
        )}
      </span>
    </ControlGroup>
  );
}
