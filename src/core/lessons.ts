/** What a step that the player has done means for the tutorial: usually the next one ends with it. */
export const Lesson = { endsNext: 1, begins: 3, ends: 4 } as const;
export type LessonMode = (typeof Lesson)[keyof typeof Lesson];
