/*
 * Draws the volume button and, while `isOpen`, a popover with an upright slider and a mute button.
 * What is shown comes from the media through useMediaVolume; changes go to the media first and
 * then to `volumeStore`.
 */
import { useRef } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import {
  IconButton,
  type PlayedMedia,
  Popover,
  RangeSlider,
  toggleMute,
  useMediaVolume,
} from '../../kit';
import { clampVolume, volumeStore } from '../../stores/volume';
import styles from './popovers.module.css';

interface VolumeControlProps {
  readonly media: PlayedMedia;
  readonly isOpen: boolean;
  readonly onToggle: () => void;
  readonly onClose: () => void;
}

export function VolumeControl({ media, isOpen, onToggle, onClose }: VolumeControlProps) {
  const { volume, muted } = useMediaVolume(media);
  const button = useRef<HTMLButtonElement>(null);
  const isSilent = muted || volume === 0;
  // Muted counts as 0 whatever the volume is: at 0.6 the slider stands at 0 while muted and at 60
  // otherwise.
  const percent = isSilent ? 0 : Math.round(volume * 100);

  // The slider counts from 0 to 100 and the media from 0 to 1, so 35 becomes 0.35.
  function change(value: number) {
    const next = clampVolume(value / 100);
    media.volume = next;
    // Without this a muted film would stay silent and the knob would stay at 0.
    media.muted = false;
    volumeStore.set(next);
  }
  function mute() {
    toggleMute(media);
    // Checked after the toggle: muting leaves the stored volume alone, unmuting stores the one the
    // media has now.
    if (!media.muted) volumeStore.set(media.volume);
  }

  return (
    <>
      <IconButton
        ref={button}
        label={`音量 ${percent}%，点开调`}
        icon={isSilent ? 'mute' : 'volume'}
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={onToggle}
      />
      {isOpen && (
        <Popover opener={button} label="音量" side="above" onClose={onClose}>
          <div className={styles.volume}>
            <span data-no-i18n="">{percent}</span>
            <RangeSlider
              label="音量"
              text={`${percent}%`}
              min={0}
              max={100}
              step={1}
              value={percent}
              isVertical
              onChange={change}
            />
            <IconButton
              label={isSilent ? '取消静音' : '静音'}
              shortcut={keysOf('mute')}
              icon={isSilent ? 'mute' : 'volume'}
              isOn={isSilent}
              onClick={mute}
            />
          </div>
        </Popover>
      )}
    </>
  );
}
