import type { ButtonLook, TextStyle, Theme } from '../../src/engine/theme';

const dark = (size: number, color: string, strokeWidth = 2): TextStyle => ({
  size,
  color,
  stroke: '#2a1608',
  strokeWidth,
  bold: true,
});
const light = (size: number, color: string): TextStyle => ({
  size,
  color,
  stroke: '#fff3d5',
  strokeWidth: 1,
  bold: true,
});
const wide = (name: string, width = 136): ButtonLook => ({
  up: `kit_json.${name}`,
  down: `kit_json.${name}Down`,
  disabled: 'kit_json.buttonOff',
  text: 'button',
  size: [width, 62],
});

export const theme: Theme = {
  font: 'Microsoft YaHei',
  texts: {
    title: dark(36, '#ffd65c', 3),
    heading: dark(28, '#ffcc00'),
    body: dark(22, '#fff7e0'),
    note: dark(20, '#e9d4a4'),
    value: dark(22, '#ffffff'),
    gain: dark(22, '#72df36'),
    warning: dark(22, '#ff5a4a'),
    count: dark(18, '#ffffff'),
    headingOnPaper: light(26, '#5a2c0c'),
    onPaper: light(22, '#3a1d0c'),
    noteOnPaper: light(20, '#7a4a1e'),
    gainOnPaper: light(22, '#2f7d1d'),
    warningOnPaper: light(22, '#b3261a'),
    button: dark(24, '#fff7e0'),
    tab: dark(23, '#e9d4a4'),
    tabSelected: light(23, '#5a2c0c'),
  },
  buttons: {
    main: wide('main'),
    claim: wide('claim'),
    second: wide('second'),
    pay: wide('pay', 110),
    tab: { up: 'kit_json.tab', selected: 'kit_json.tabOn', text: 'tab', selectedText: 'tabSelected', size: [118, 64] },
    plain: { text: 'body', size: [60, 60] },
  },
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
