// What the learner looks at while an episode is studied.
export { STUDY_BAR_HEIGHT, StudyPage } from './StudyPage';
