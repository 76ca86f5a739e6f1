import { cel, inked } from '../brush/ink';
import { blue, gold, green, red, violet } from '../brush/materials';
import { at } from '../brush/place';
import { star } from '../brush/shape';
import type { Kind } from '../kit/buttons';
import { armour, crossed, sabre, sword } from '../things/arms';
import { hero } from '../things/faces';
import { herb } from '../things/growth';
import { jewel, rise } from '../things/lights';
import { beside } from '../things/marks';
import { coronet } from '../things/signals';
import { ladder } from '../things/tools';
import { bottle, chest, trophy } from '../things/vessels';
import { claws, plume, shell } from './beasts';
import { activities, barPlaces, buttons, homeIcons } from './icons';

const shining = cel(star(40, 18), gold, 5, 3);

/** Features by the picture that leads to them on the screen, or by what they do there: so they are known again. */
export const featurePictures: Record<number, [ground: Kind, drawing: string]> = {
  1: ['main', barPlaces.home[1]],
  // The campaign, which opens with the game.
  3: ['main', homeIcons[7][1]],
  4: ['claim', activities[10][1]],
  5: ['pay', barPlaces.bag[1]],
  6: ['second', buttons.btn2[1]],
  8: ['main', barPlaces.role[1]],
  9: ['claim', beside(hero(), rise(red))],
  10: ['violet', beside(hero(), bottle(green))],
  11: ['pay', beside(hero(), shining)],
  12: ['main', barPlaces.equip[1]],
  13: ['lacquer', beside(armour(), rise(blue))],
  14: ['second', beside(armour(), jewel())],
  15: ['violet', beside(armour(), shining)],
  16: ['second', homeIcons[12][1]],
  17: ['second', buttons.btn5[1]],
  18: ['violet', buttons.btn8[1]],
  19: ['main', buttons.btn3[1]],
  20: ['main', homeIcons[11][1]],
  24: ['claim', herb()],
  25: ['pay', crossed(sword(), sabre())],
  26: ['second', ladder()],
  27: ['second', homeIcons[9][1]],
  29: ['pay', barPlaces.recruit[1]],
  30: ['violet', buttons.btn30[1]],
  31: ['main', buttons.btn7[1]],
  32: ['pay', buttons.btn31[1]],
  33: ['pay', coronet(violet)],
  35: ['claim', buttons.btn1[1]],
  36: ['claim', homeIcons[4][1]],
  37: ['pay', trophy],
  40: ['second', buttons.btn40[1]],
  43: ['violet', buttons.btn6[1]],
  45: ['pay', activities[15][1]],
  46: ['violet', activities[1][1]],
  49: ['pay', homeIcons[6][1]],
  54: ['main', barPlaces.target[1]],
  62: ['second', buttons.btn9[1]],
  71: ['pay', chest()],
  77: ['claim', activities[4][1]],
  78: ['second', homeIcons[5][1]],
  79: ['violet', buttons.btn32[1]],
  85: ['pay', buttons.btn4[1]],
  88: ['claim', buttons.btn33[1]],
  89: ['violet', activities[19][1]],
  102: ['pay', beside(buttons.btn31[1], shining)],
  104: ['claim', claws],
  105: ['main', plume],
  106: ['lacquer', shell],
  182: ['second', beside(armour(), at(0, 0, inked(rise(gold))))],
};
