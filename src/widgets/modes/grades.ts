import { GRADES } from '../../config/grades';
import type { Label } from '../../engine/label';
import { isForPaper } from '../../engine/theme';

// Boats and mines come in four grades on each of their levels, numbered through. One of the highest is safe from others.

/** 1 to 4. */
export const gradeOf = (type: number): number => type % GRADES || GRADES;

/** Colours of the grades on dark ground and on paper. */
const onDark = [0x72df36, 0x7accff, 0xff8a6a, 0xffcc00];
const onPaper = [0x2f7d1d, 0x1f5a94, 0xc8301a, 0xa8690a];

export const gradeColor = (type: number, isOnPaper = false): number =>
  (isOnPaper ? onPaper : onDark)[gradeOf(type) - 1];

/** Names something in the colour of its grade. */
export function nameGrade(label: Label, type: number, name: string): void {
  label.text = name;
  label.color = gradeColor(type, isForPaper(label.look));
}
