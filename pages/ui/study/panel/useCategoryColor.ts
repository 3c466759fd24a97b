import { createContext, useContext } from 'react';
import type { CategoryColors } from '../../stores/study';

/** The colours of the expression categories, for everything on the panel. */
export const CategoryColorsContext = createContext<CategoryColors>({});

export const useCategoryColor = (cat: string): string | undefined =>
  useContext(CategoryColorsContext)[cat];
