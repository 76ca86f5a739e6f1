import { num, text } from '../loading/table';

/** The columns that all tables of items have. */
export const shown = {
  name: text,
  intro: text,
  pic: text,
  /** Where to get it: functions, each with "," and a tab where it needs one, joined by ";". */
  guide: text,
  quality: num,
};
