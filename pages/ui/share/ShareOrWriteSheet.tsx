import { useState } from 'react';
import { SHARED_CARD_AT_FIRST } from '../../../src/settings/allDefaults';
import { useObservable } from '../kit';
import type { ShareScreens } from '../stores/share';
import type { CardStyle } from './card/cardLooks';
import { type ImageExports, ShareSheet } from './ShareSheet';
import { useTextAnalysis } from './useTextAnalysis';
import { WriteSheet } from './WriteSheet';

interface ShareOrWriteSheetProps {
  readonly screens: ShareScreens;
  readonly images: ImageExports;
  readonly canShare: boolean;
}

/** The sheets around a card, one at a time. */
export default function ShareOrWriteSheet({ screens, images, canShare }: ShareOrWriteSheetProps) {
  const { card, isWriting } = useObservable(screens);
  // Kept here, so that writing other texts leaves the look as it is.
  const [style, onStyle] = useState<CardStyle>(SHARED_CARD_AT_FIRST);
  // A card may open before its line is analysed.
  const found = useTextAnalysis(card && !card.analysis ? card.text : '', card?.lang ?? '');
  if (isWriting) {
    return <WriteSheet card={card} onCancel={screens.leaveWriting} onNext={screens.show} />;
  }
  return (
    card && (
      <ShareSheet
        style={style}
        onStyle={onStyle}
        images={images}
        canShare={canShare}
        card={{ ...card, analysis: card.analysis ?? found }}
        onEdit={screens.write}
        onClose={screens.close}
      />
    )
  );
}
