import { num, text } from '../loading/table';

/** The columns that all tables of items have. */
export const shown = {
  name: text,
  intro: text,
  pic: text,
  /** Where players get the item: functions joined by ";". A function can have a tab behind a ",". */
  guide: text,
  quality: num,
};
