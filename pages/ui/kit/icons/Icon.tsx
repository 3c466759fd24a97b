import type { CSSProperties } from 'react';
import { EXTRA_ICONS, ICONS } from './icons.generated';

export type IconName = keyof typeof ICONS;

interface IconProps {
  readonly name?: IconName;
  /** A path on the same 24 by 24 grid; drawn in place of a named picture. */
  readonly d?: string;
  /** Pixels. */
  readonly size?: number;
  readonly style?: CSSProperties;
}

export function Icon({ name, d, size = 16, style }: IconProps) {
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="currentColor"
      aria-hidden="true"
      style={{ flex: 'none', ...style }}
    >
      <path d={d ?? (name && ICONS[name])} />
    </svg>
  );
}

function svgText(path: string, className: string): string {
  const attribute = className && ` class="${className}"`;
  return `<svg${attribute} viewBox="0 0 24 24" aria-hidden="true" fill="currentColor"><path d="${path}"/></svg>`;
}

/** The same picture as markup, for widgets that build their elements themselves. */
export const iconSvg = (name: IconName, className = ''): string => svgText(ICONS[name], className);

export const extraIconSvg = (name: keyof typeof EXTRA_ICONS, className = ''): string =>
  svgText(EXTRA_ICONS[name], className);
