import { num, text } from '../loading/table';

/** What every record shows that can stand in a list of items or rewards. */
export interface IItemDisplay {
  name: string;
  /** The icon's resource key without its "_png". */
  pic: string;
  /** Grade, which gives colour and frame. */
  quality: number;
  num: number;
  /** Chance in percent, where a preview shows what a drop can give. */
  PromptRenderPro?: number;
}

/** The columns that all tables of items have. */
export const shown = {
  name: text,
  intro: text,
  pic: text,
  /** Where to get it: functions, each with "," and a tab where it needs one, joined by ";". */
  guide: text,
  quality: num,
};
