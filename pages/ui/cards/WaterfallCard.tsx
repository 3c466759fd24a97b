import { type CSSProperties, type ReactNode, useState } from 'react';
import { StudyText } from '../kit';
import { CardLayout } from './CardLayout';
import styles from './WaterfallCard.module.css';

interface WaterfallCardProps {
  /** Its ground, from `useCardTint`. */
  readonly tint: string | undefined;
  /** Further items that it stands for. */
  readonly more?: number;
  readonly picture: ReactNode;
  /** Between picture and title: a quote, a summary. */
  readonly children: ReactNode;
  readonly title: string;
  /** The language of its texts; the one studied by default. */
  readonly lang: string | undefined;
  readonly source: ReactNode;
  /** In its corner, from the moment the pointer or the focus is on the card. */
  readonly menu?: () => ReactNode;
  /** Only to be looked at. */
  readonly isCompact: boolean | undefined;
  readonly onPick: (() => void) | undefined;
}

/** A card of the waterfall: something to hear, to see or to read. */
export function WaterfallCard(props: WaterfallCardProps) {
  const { tint, more = 0, picture, children, title, lang, source, menu, isCompact, onPick } = props;
  const [isTouched, setIsTouched] = useState(false);
  const look = ({ currentTarget: card }: { readonly currentTarget: Element }) =>
    setIsTouched(card.matches(':hover, :focus-within'));
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only notices that its menu may be wanted
    <div
      className={styles.frame}
      onPointerEnter={() => setIsTouched(true)}
      onPointerLeave={look}
      onFocus={() => setIsTouched(true)}
      onBlur={(event) => event.currentTarget.contains(event.relatedTarget) || look(event)}
      data-stacked={more > 0 || undefined}
      style={{ '--tint': tint } as CSSProperties}
    >
      <CardLayout
        tint="var(--tint, var(--raise))"
        picture={picture}
        title={
          <StudyText look="title" lang={lang} lines={3}>
            {title}
          </StudyText>
        }
        source={source}
        onOpen={isCompact ? undefined : onPick}
      >
        {children}
      </CardLayout>
      {menu && !isCompact && isTouched && <div className={styles.menu}>{menu()}</div>}
    </div>
  );
}
