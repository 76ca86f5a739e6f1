import { cel, inked } from '../brush/ink';
import { blue, gold, green, red, violet } from '../brush/materials';
import { at } from '../brush/place';
import { star } from '../brush/shape';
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
export const featurePictures: Record<number, string> = {
  1: barPlaces.home[1],
  4: activities[10][1],
  5: barPlaces.bag[1],
  6: buttons.btn2[1],
  8: barPlaces.role[1],
  9: beside(hero(), rise(red)),
  10: beside(hero(), bottle(green)),
  11: beside(hero(), shining),
  12: barPlaces.equip[1],
  13: beside(armour(), rise(blue)),
  14: beside(armour(), jewel()),
  15: beside(armour(), shining),
  16: homeIcons[12][1],
  17: buttons.btn5[1],
  18: buttons.btn8[1],
  19: buttons.btn3[1],
  20: homeIcons[11][1],
  24: herb(),
  25: crossed(sword(), sabre()),
  26: ladder(),
  27: homeIcons[9][1],
  29: barPlaces.recruit[1],
  30: buttons.btn30[1],
  31: buttons.btn7[1],
  32: buttons.btn31[1],
  33: coronet(violet),
  35: buttons.btn1[1],
  36: homeIcons[4][1],
  37: trophy,
  40: buttons.btn40[1],
  43: buttons.btn6[1],
  45: activities[15][1],
  46: activities[1][1],
  49: homeIcons[6][1],
  54: barPlaces.target[1],
  62: buttons.btn9[1],
  71: chest(),
  77: activities[4][1],
  78: homeIcons[5][1],
  79: buttons.btn32[1],
  85: buttons.btn4[1],
  88: buttons.btn33[1],
  89: activities[19][1],
  102: beside(buttons.btn31[1], shining),
  104: claws,
  105: plume,
  106: shell,
  182: beside(armour(), at(0, 0, inked(rise(gold)))),
};
