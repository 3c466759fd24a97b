/*
 * Builds the lookup table from a language's key to the colours, label and glyph of its badge. Each
 * entry passes through one helper, which takes the glyph from the generated table by the same key,
 * so the two cannot drift apart.
 */
import { LANGUAGE_GLYPHS } from './languageGlyphs.generated';

/** What makes a language known at a glance. Colours are six hexadecimal digits after "#". */
export interface BadgeColors {
  readonly label: string;
  readonly primary: string;
  readonly acc1: string;
  readonly acc2?: string;
  /** One path, centred on the origin. */
  readonly glyph: string;
}

/**
 * A language without a generated glyph fails the type check here instead of drawing an empty
 * badge.
 */
type ThemedLanguage = keyof typeof LANGUAGE_GLYPHS;

function theme(
  id: ThemedLanguage,
  label: string,
  primary: string,
  acc1: string,
  acc2?: string,
): readonly [ThemedLanguage, BadgeColors] {
  // Spreading an undefined `acc2` adds no key, so two-colour themes lack the property altogether.
  return [id, { label, primary, acc1, ...(acc2 && { acc2 }), glyph: LANGUAGE_GLYPHS[id] }];
}

/**
 * Keys are matched in exact case; callers bring codes such as "pt-BR" down to one first.
 */
export const languageBadgeColors: ReadonlyMap<string, BadgeColors> = new Map([
  theme('ja', '日语', '#B8243A', '#F7ECEE'),
  theme('zh-Hans', '简体中文', '#CE3B1F', '#F7C443'),
  theme('zh-Hant', '繁体中文', '#166866', '#EDD085'),
  theme('ko', '韩语', '#214F96', '#EE5264'),
  theme('en', '英语', '#333666', '#E55365'),
  theme('es', '西班牙语', '#A85C0F', '#F8CC40', '#DE3B30'),
  theme('fr', '法语', '#2B44B5', '#F4F3FA', '#EF4E45'),
  theme('de', '德语', '#2A2D36', '#E54335', '#F5C538'),
  theme('it', '意大利语', '#1D7C48', '#F6F3EE', '#E2483E'),
  theme('pt', '葡萄牙语', '#356A1E', '#F3C73E', '#CC382E'),
  theme('ru', '俄语', '#264E78', '#E84A40'),
  theme('ar', '阿拉伯语', '#0E684B', '#EFE3C2'),
  theme('th', '泰语', '#612E7E', '#F3C64F'),
  theme('vi', '越南语', '#942147', '#F7D13E'),
  theme('id', '印尼语', '#116E87', '#F5EDE6'),
  theme('nl', '荷兰语', '#C64D16', '#2B67C2', '#F5F4F8'),
  theme('sv', '瑞典语', '#156096', '#F8CE38'),
  theme('hi', '印地语', '#A12667', '#F3A833'),
  theme('bn', '孟加拉语', '#196138', '#E03E36'),
]);
