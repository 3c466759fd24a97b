/** So many of the AI's explanations are kept, and not asked for again. */
export const AI_ANSWERS_KEPT = 300;
