import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { localizeWith } from '../../../src/i18n';
import { watchSizes } from '../kit';
import { useStudyState } from '../session';
import type { CardAnchor, WordCardData } from '../stores/study';
import type { PlaceWordCard } from './placeWordCard';
import { WordCard } from './WordCard';
import styles from './WordCard.module.css';
import { OPENED_WORD, useCardClosing } from './whatClosesCard';

interface WordCardPlaceProps {
  /** The subtitle area: the card stands in it and may rise over what is above. */
  readonly area: RefObject<HTMLElement | null>;
  /** Over the word, unless the place has another habit. */
  readonly placeCard: PlaceWordCard;
  /** The window that the place is in. */
  readonly from?: CardAnchor['from'];
}

/** The open word card, wherever its word is. */
export function WordCardPlace({ area, placeCard, from = 'app' }: WordCardPlaceProps) {
  const card = useStudyState((state) => state.card);
  const cardAt = useStudyState((state) => state.cardAt);
  if (!card || cardAt?.from !== from) return null;
  return <PlacedCard card={card} cardAt={cardAt} area={area} placeCard={placeCard} />;
}

interface PlacedCardProps extends Required<Omit<WordCardPlaceProps, 'from'>> {
  readonly card: WordCardData;
  readonly cardAt: CardAnchor;
}

function PlacedCard({ card, cardAt, area, placeCard }: PlacedCardProps) {
  const popup = useRef<HTMLDivElement>(null);
  // The line may be hidden while the card is open. Then it stays where its word was.
  const anchor = useRef(cardAt.rect);

  const place = useEffectEvent(() => {
    const [element, frame] = [popup.current, area.current];
    const page = frame?.parentElement;
    if (!element || !frame || !page) return;
    const opened = frame.querySelector(OPENED_WORD);
    if (opened) anchor.current = opened.getBoundingClientRect();

    element.style.maxHeight = '';
    const { left, top, width, height, bottom } = frame.getBoundingClientRect();
    const word = anchor.current;
    const placement = placeCard(
      {
        left: word.left - left,
        top: word.top - top,
        width: word.width,
        height: word.height,
      },
      { width: element.offsetWidth, height: element.offsetHeight },
      { width, height },
      {
        ceiling: page.getBoundingClientRect().top - top,
        below: (element.ownerDocument.defaultView ?? window).innerHeight - bottom,
      },
    );
    const { foot, head, pointer, maxHeight } = placement;
    element.style.left = `${placement.left}px`;
    element.style.top = head === undefined ? '' : `${head}px`;
    element.style.bottom = foot === undefined ? '' : `${height - foot}px`;
    element.style.maxHeight = `${maxHeight}px`;
    element.style.setProperty('--pointer', `${pointer ?? 0}px`);
    element.toggleAttribute('data-pointing', pointer !== undefined);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another word has another place
  useLayoutEffect(() => {
    anchor.current = cardAt.rect;
    place();
  }, [cardAt, card]);
  useEffect(() => {
    const frame = area.current;
    const follow = () => place();
    const unwatch = watchSizes([popup.current, frame], follow);
    frame?.addEventListener('scroll', follow, { capture: true, passive: true });
    return () => {
      unwatch();
      frame?.removeEventListener('scroll', follow, true);
    };
  }, [area]);

  useCardClosing(popup, area);

  // Who came with the keyboard goes on in the card, and back to the word afterwards.
  useEffect(() => {
    const element = popup.current;
    const word = element?.ownerDocument.activeElement;
    if (!element || !word?.matches(OPENED_WORD)) return;
    element.querySelector('button')?.focus();
    return () => {
      if (element.contains(document.activeElement) || document.activeElement === document.body) {
        (word as HTMLElement).focus();
      }
    };
  }, []);

  return (
    <div
      ref={popup}
      role="dialog"
      aria-label={localizeWith('查词：{s}', { s: card.lemma })}
      className={styles.card}
    >
      <div className={styles.scroller}>
        <WordCard card={card} />
      </div>
    </div>
  );
}
