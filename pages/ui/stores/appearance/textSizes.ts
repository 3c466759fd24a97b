/**
 * Reading sizes by rising pixels; `level` is an index here, so order matters.
 */
export const readingSizes = [
  { px: 18, label: '比系统小 2 档' },
  { px: 20, label: '比系统小 1 档' },
  { px: 24, label: '和系统一样' },
  { px: 30, label: '比系统大 1 档' },
  { px: 40, label: '比系统大 2 档' },
] as const;
