/**
 * What `guideStep` does to the tutorial: it ends the step after the named one, begins a lesson, or ends the named step.
 */
export const Lesson = { endsNext: 1, begins: 3, ends: 4 } as const;
export type LessonMode = (typeof Lesson)[keyof typeof Lesson];
