import type { CSSProperties } from 'react';
import { ICONS } from './icons.generated';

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

/** The same picture as markup, for widgets that build their elements themselves. */
export function iconSvg(name: IconName, className = ''): string {
  const attribute = className && ` class="${className}"`;
  return `<svg${attribute} viewBox="0 0 24 24" aria-hidden="true" fill="currentColor"><path d="${ICONS[name]}"/></svg>`;
}
