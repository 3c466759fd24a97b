import { createContext, useContext } from 'react';
import { useObservable } from '../../kit';
import type { StudyState, StudyStore } from '../../stores/study';
import type { StudyCommands } from './commands';

/** The study that the page shows. The page's other windows have it from there. */
export const StudyContext = createContext<{
  readonly store: StudyStore;
  readonly host: { readonly emit: StudyCommands };
} | null>(null);

/** How the study stands, and what the learner can ask of it. */
export function useStudy(): { readonly store: StudyStore; readonly emit: StudyCommands } {
  const study = useContext(StudyContext);
  if (!study) throw new Error('There is no study around this');
  return { store: study.store, emit: study.host.emit };
}

/** A part of how the study stands: what shows it is drawn anew when it changes, and only then. */
export const useStudyState = <Part>(select: (state: StudyState) => Part): Part =>
  useObservable(useStudy().store, select);
