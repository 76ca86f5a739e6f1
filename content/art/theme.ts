/*
 * Collects the fonts, letter styles and picture names for the engine's controls in one table.
 * Buttons and the input name their letters by a key of `texts`, and their pictures by strings that
 * begin with `kit_json.`. A key renamed in `texts` must therefore change in those strings too.
 */
import type { ButtonLook, TextStyle, Theme } from '../../src/engine/theme';
import { BROWN, CREAM, INK, SOFT } from './brush/colour';
import { GAIN, SUN } from './kit/colours';
import { HEAD, NOTE, TEXT } from './kit/measures';

/** Letters on pictures and dark wood have an outline, letters on paper have none. */
const dark = (size: number, color: string, strokeWidth = 2): TextStyle => ({
  size,
  color,
  stroke: INK,
  strokeWidth,
  bold: true,
});
/**
 * Sets only the outline's width to 0; the style still carries INK as its stroke and stays bold.
 */
const light = (size: number, color: string): TextStyle => dark(size, color, 0);

/**
 * 'main' becomes `kit_json.main` and `kit_json.mainDown`, so both pictures must exist. The
 * disabled picture is shared and the height stays 64.
 */
const wide = (name: string, width = 136): ButtonLook => ({
  up: `kit_json.${name}`,
  down: `kit_json.${name}Down`,
  disabled: 'kit_json.buttonOff',
  text: 'button',
  size: [width, 64],
});

/**
 * In `brushed` the spread comes first, so that `bold` and `font` after it replace what `dark` set.
 */
export const theme: Theme = {
  font: 'Microsoft YaHei, Seldom',
  texts: {
    title: dark(36, SUN, 3),
    brushed: { ...dark(36, '#fff6dc', 5), bold: false, font: 'Brush' },
    heading: dark(HEAD, SUN),
    body: dark(TEXT, CREAM),
    note: dark(NOTE, '#f0dfba'),
    value: dark(TEXT, '#ffffff'),
    gain: dark(TEXT, GAIN),
    warning: dark(TEXT, '#ff8a70'),
    count: dark(NOTE, CREAM),
    headingOnPaper: light(HEAD, BROWN),
    onPaper: light(TEXT, BROWN),
    noteOnPaper: light(NOTE, SOFT),
    gainOnPaper: light(TEXT, '#28721a'),
    warningOnPaper: light(TEXT, '#c8301a'),
    button: dark(26, CREAM),
    tab: dark(TEXT, CREAM),
    tabSelected: light(TEXT, BROWN),
  },
  buttons: {
    main: wide('main'),
    claim: wide('claim'),
    second: wide('second'),
    pay: wide('pay', 110),
    price: { up: 'kit_json.plate', disabled: 'kit_json.plateOff', text: 'count', size: [118, 44] },
    tab: { up: 'kit_json.tab', selected: 'kit_json.tabOn', text: 'tab', selectedText: 'tabSelected', size: [118, 64] },
    word: { selected: 'kit_json.word', text: 'tab', size: [118, 48] },
    plain: { text: 'body', size: [60, 60] },
  },
  lock: 'kit_json.lock',
  checkBox: { on: 'kit_json.checkOn', off: 'kit_json.checkOff' },
  progress: {
    track: 'kit_json.track',
    fills: {
      gold: 'kit_json.fillGold',
      green: 'kit_json.fillGreen',
      blue: 'kit_json.fillBlue',
      red: 'kit_json.fillRed',
    },
  },
  input: { picture: 'kit_json.input', text: 'onPaper', prompt: 'noteOnPaper' },
  scrollThumb: 'kit_json.thumb',
};
