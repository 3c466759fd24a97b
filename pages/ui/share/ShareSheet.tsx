/*
 * Previews a card, lets its look and code be chosen, and makes an image of it to save, copy or
 * share. The style lives with the parent, so a choice goes out through onStyle and comes back as a
 * prop to the previews and to a hidden card alike. The export actions all go through hand, which
 * draws that hidden card and puts the outcome in status.
 */
import { useId, useRef, useState } from 'react';
import type { Bridge } from '../../../src/bridge/channels';
import { Button, HelpMark, Icon, Sheet, Switch } from '../kit';
import type { ShareCard } from '../stores/share';
import { cardImage } from './card/cardImage';
import { CARD_LOOKS, type CardStyle } from './card/cardLooks';
import { CardPreview, ShareCardView } from './card/ShareCardView';
import styles from './ShareSheet.module.css';

/**
 * Just the part of the bridge that the sheet calls, so an object with these three functions is
 * enough.
 */
export type ImageExports = Pick<Bridge['reader'], 'saveImage' | 'copyImage' | 'shareImage'>;

interface ShareSheetProps {
  readonly card: ShareCard;
  readonly style: CardStyle;
  readonly onStyle: (style: CardStyle) => void;
  readonly images: ImageExports;
  /** The system can hand the picture on to other applications. */
  readonly canShare: boolean;
  readonly onEdit: () => void;
  readonly onClose: () => void;
}

const CODE_HELP = '发微信、朋友圈时打开，发小红书别带';
/**
 * The large preview gives way in a narrow window: at an innerWidth of 700 it is 700 - 416 = 284
 * wide, and from 794 on it stays at 378.
 */
const [PREVIEW_WIDTH, LOOK_WIDTH] = [378, 120];
/** What the controls and the edges of the sheet take. */
const BESIDE_PREVIEW = 416;

/**
 * Null shows no message: before the first export, while one is running, and when one ends with
 * nothing to tell.
 */
type Status = { readonly text: string; readonly isFailure?: boolean } | null;

/** A line as a picture, and where it can go. */
export function ShareSheet(props: ShareSheetProps) {
  const { card, style, onStyle, images, canShare, onEdit, onClose } = props;
  const { look, hasCode } = style;
  const [status, setStatus] = useState<Status>(null);
  // Points to the hidden card at the end of the sheet, not to a preview. Without a mounted card,
  // hand makes no image.
  const full = useRef<HTMLElement>(null);
  // Names the radio group, so that the looks exclude each other without touching radios elsewhere
  // on the page.
  const name = useId();

  // Drops the old message first, so that it cannot be taken for the outcome of this attempt.
  // Failing to draw the image and failing to hand it over end in the same message, so the callers
  // need no catch of their own.
  async function hand(over: (image: string) => Promise<Status>) {
    setStatus(null);
    try {
      if (full.current) setStatus(await over(await cardImage(full.current)));
    } catch (error) {
      console.error('[Tessaline] 卡片没做成：', error);
      setStatus({ text: '图片没做成，再试一次', isFailure: true });
    }
  }
  // A falsy answer from saveImage shows no message at all, neither success nor failure.
  const save = () =>
    hand(async (image) => ((await images.saveImage(image)) ? { text: '存好了' } : null));
  const copy = () =>
    hand(async (image) => {
      await images.copyImage(image);
      return { text: '拷贝好了' };
    });
  // Returns null, so only a failure is told here.
  const share = () =>
    hand(async (image) => {
      await images.shareImage(image);
      return null;
    });

  return (
    <Sheet
      title="分享卡"
      hasClose
      tools={
        <Button kind="quiet" size="small" icon="edit" onClick={onEdit}>
          改文字
        </Button>
      }
      className={styles.sheet}
      onClose={onClose}
    >
      <div className={styles.picture}>
        <CardPreview
          card={card}
          look={look}
          hasCode={hasCode}
          width={Math.min(PREVIEW_WIDTH, innerWidth - BESIDE_PREVIEW)}
        />
      </div>
      <div className={styles.controls}>
        <fieldset className={styles.looks}>
          <legend>样式</legend>
          {CARD_LOOKS.map((each) => (
            <label key={each.id} className={styles.look}>
              <input
                type="radio"
                name={name}
                checked={look === each.id}
                onChange={() => onStyle({ ...style, look: each.id })}
              />
              <CardPreview card={card} hasCode={hasCode} look={each.id} width={LOOK_WIDTH} />
              <span>{each.name}</span>
            </label>
          ))}
        </fieldset>
        <div className={styles.code}>
          <span>带二维码</span>
          <HelpMark label="什么时候带" text={CODE_HELP} />
          <Switch
            label="带二维码"
            isOn={hasCode}
            onFlip={() => onStyle({ ...style, hasCode: !hasCode })}
          />
        </div>
        <p role="status" className={styles.status}>
          {status?.isFailure && <Icon name="failed" size={16} />}
          {status?.text}
        </p>
        <div className={styles.actions}>
          <Button size="large" kind={canShare ? 'plain' : 'primary'} onClick={save}>
            存成图片
          </Button>
          <Button size="large" onClick={copy}>
            拷贝图片
          </Button>
          {canShare && (
            <Button size="large" kind="primary" icon="external" onClick={share}>
              分享…
            </Button>
          )}
        </div>
      </div>
      <div aria-hidden="true" className={styles.full}>
        <ShareCardView frame={full} card={card} look={look} hasCode={hasCode} />
      </div>
    </Sheet>
  );
}
