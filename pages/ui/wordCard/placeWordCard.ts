// Where the word card stands: over its word, inside the page. All in pixels of the subtitle area,
// counted from its top left corner; places above it are negative.
import { clamp } from '../../../src/core/clamp';

export interface Span {
  readonly left: number;
  readonly width: number;
}

interface Word extends Span {
  readonly top: number;
  readonly height: number;
}

interface Size {
  readonly width: number;
  readonly height: number;
}

export interface WordCardPlacement {
  readonly left: number;
  /** From the area's top edge up to the card's foot, or down to its head where it hangs. */
  readonly foot?: number;
  readonly head?: number;
  readonly maxHeight: number;
  /** Where the card points to its word, from its own left edge; absent where it hangs beside. */
  readonly pointer?: number;
}

const GAP = 8;
const MARGIN = 12;
/** With this much room a longer card scrolls rather than going elsewhere. */
const ENOUGH_ROOM = 300;
/** The pointer stays clear of the round corners. */
const LEAST_POINTER = 20;

interface Room {
  /** The highest place that the card may reach. */
  readonly ceiling: number;
  /** What lies below the area and may be covered. */
  readonly below: number;
}

export type PlaceWordCard = (word: Word, card: Size, area: Size, room: Room) => WordCardPlacement;

/** Over its word, if there is room enough. */
function standOver(word: Word, card: Size, area: Size, { ceiling }: Room) {
  const middle = word.left + word.width / 2;
  const maxHeight = word.top - GAP - ceiling - MARGIN;
  const left = Math.round(clamp(middle - card.width / 2, MARGIN, area.width - card.width - MARGIN));
  const pointer = clamp(middle - left, LEAST_POINTER, card.width - LEAST_POINTER);
  const hasRoom = card.height <= maxHeight || maxHeight >= ENOUGH_ROOM;
  return { hasRoom, place: { left, foot: word.top - GAP, maxHeight, pointer } };
}

export const placeWordCard: PlaceWordCard = (word, card, area, room) => {
  const { hasRoom, place } = standOver(word, card, area, room);
  if (hasRoom) return place;
  // On the side where the word is not.
  const isWordRight = word.left + word.width / 2 > area.width / 2;
  return {
    left: isWordRight ? MARGIN : area.width - card.width - MARGIN,
    head: GAP,
    maxHeight: area.height + room.below - 2 * GAP,
  };
};

/** For a line that lies on the picture and ends at `lineEnd`: the card never covers it. */
export const placeByLine =
  (lineEnd: number): PlaceWordCard =>
  (word, card, area, room) => {
    const { hasRoom, place } = standOver(word, card, area, room);
    const below = area.height - lineEnd - GAP - MARGIN;
    if (hasRoom || place.maxHeight >= below) return place;
    return { left: place.left, head: lineEnd + GAP, maxHeight: below };
  };

/** Where the card would be hidden above the area. */
export const placeInArea: PlaceWordCard = (word, card, area) =>
  placeWordCard(word, card, area, { ceiling: 0, below: 0 });

/** In a page full of text the card begins where its word does, on the side with more room. */
export const placeInText: PlaceWordCard = (word, card, area) => {
  const left = Math.round(clamp(word.left, MARGIN, area.width - card.width - MARGIN));
  if (word.top >= area.height / 2) {
    return { left, foot: word.top - GAP, maxHeight: word.top - 2 * GAP };
  }
  const head = word.top + word.height + GAP;
  return { left, head, maxHeight: area.height - head - GAP };
};

const MOST_HEIGHT_OVER_CAPTION = 360;

/** Over a line that floats in a window of its own, on the side where the word is not. */
export const placeOverCaption: PlaceWordCard = (word, card, area) => {
  const isWordRight = word.left + word.width / 2 > area.width / 2;
  const left = isWordRight ? 0 : area.width - card.width;
  return { left, foot: -GAP, maxHeight: MOST_HEIGHT_OVER_CAPTION };
};
