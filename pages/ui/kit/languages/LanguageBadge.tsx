import { useMemo } from 'react';
import { type BadgeOptions, languageBadge } from './languageBadge';

interface LanguageBadgeProps extends BadgeOptions {
  readonly code: string;
  readonly size: number;
}

/** Draws nothing for a language without a theme. */
export function LanguageBadge({ code, size, on, micro }: LanguageBadgeProps) {
  const svg = useMemo(() => languageBadge(code, size, { on, micro }), [code, size, on, micro]);
  if (!svg) return null;
  return (
    <span
      style={{ display: 'inline-flex', flex: 'none' }}
      // biome-ignore lint/security/noDangerouslySetInnerHtml: our own drawing; the code only names ids
      dangerouslySetInnerHTML={{ __html: svg }}
    />
  );
}
