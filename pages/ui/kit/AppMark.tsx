/** The application's mark. `size` in pixels. */
export function AppMark({ size }: { readonly size: number }) {
  // The drawing keeps its grid of 128 units at any size, and takes its colours from the CSS
  // variables in force around it.
  return (
    <svg width={size} height={size} viewBox="0 0 128 128" aria-hidden="true">
      <rect width="128" height="128" rx="30" fill="var(--primary)" />
      <g fill="none" strokeWidth="13" strokeLinecap="round">
        <path d="M31 46h34M88 46h9" stroke="var(--on-primary)" />
        <path d="M29 82c9-10 17-10 26 0s17 10 26 0 12-9 18-4" stroke="var(--highlight)" />
      </g>
    </svg>
  );
}
