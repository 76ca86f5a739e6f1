/** What the tutorial does when the player has done a step. Usually this ends the next step. */
export const Lesson = { endsNext: 1, begins: 3, ends: 4 } as const;
export type LessonMode = (typeof Lesson)[keyof typeof Lesson];
