import { GRADES } from '../../config/grades';
import type { Label } from '../../engine/label';
import { isForPaper } from '../../engine/theme';

// Boats and mines have several levels with four grades each. Their types are numbered through. Nobody can rob boats or
// mines of the highest grade.

/** The grade of a type, 1 to 4. */
export const gradeOf = (type: number): number => type % GRADES || GRADES;

/** Colours of the grades, on dark grounds and on paper. */
const onDark = [0x72df36, 0x5cbcff, 0xff3939, 0xffcc00];
const onPaper = [0x2f7d1d, 0x1f5a94, 0xc8301a, 0xa8690a];

export const gradeColor = (type: number, isOnPaper = false): number =>
  (isOnPaper ? onPaper : onDark)[gradeOf(type) - 1];

/** Shows a name in the colour of its grade. */
export function nameGrade(label: Label, type: number, name: string): void {
  label.text = name;
  label.color = gradeColor(type, isForPaper(label.look));
}
