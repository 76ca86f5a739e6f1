/*
 * Gives each function number a kind of ground and a drawing for its announcement. Entries of the
 * button tables are pairs, and the index 1 takes only their drawing, while the ground is chosen
 * here. A changed button drawing therefore changes the announcement too. Functions without such a
 * button get a drawing composed from the shared things, often a subject with a small mark beside
 * it. The table is built at load time, so a button entry that is removed elsewhere makes the
 * import fail, and renumbering homeIcons or activities silently swaps pictures.
 */
import { Functions } from '../../../src/config/functions';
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

/**
 * One star for the three functions that deal in stars: it stands beside the hero, the armour and
 * the weapon button's drawing, so players can read the mark the same way each time. Other marks
 * work alike, with an arrow-like or vessel drawing from things in a colour of its own: rise is red
 * for breakthrough, blue for refining and gold for the equipment upgrade. It has to be declared
 * above the table, which uses it while the module loads.
 */
const shining = cel(star(40, 18), gold, 5, 3);

/**
 * The picture that announces each function. Where a button leads to the function, it is that button's picture, so that
 * players recognise it.
 */
export const featurePictures: Record<number, [ground: Kind, drawing: string]> = {
  [Functions.home]: ['main', barPlaces.home[1]],
  // The campaign. It is open from the start, so it has no name in `Functions`.
  3: ['main', homeIcons[7][1]],
  [Functions.quickIdle]: ['claim', activities[10][1]],
  [Functions.bag]: ['pay', barPlaces.bag[1]],
  [Functions.mail]: ['second', buttons.btn2[1]],
  [Functions.heroes]: ['main', barPlaces.role[1]],
  [Functions.breakthrough]: ['claim', beside(hero(), rise(red))],
  [Functions.training]: ['violet', beside(hero(), bottle(green))],
  [Functions.heroStars]: ['pay', beside(hero(), shining)],
  [Functions.enhancing]: ['main', barPlaces.equip[1]],
  [Functions.refining]: ['lacquer', beside(armour(), rise(blue))],
  [Functions.gems]: ['second', beside(armour(), jewel())],
  [Functions.equipmentStars]: ['violet', beside(armour(), shining)],
  [Functions.dungeons]: ['second', homeIcons[12][1]],
  [Functions.lineUp]: ['second', buttons.btn5[1]],
  [Functions.formations]: ['violet', buttons.btn8[1]],
  [Functions.shop]: ['main', buttons.btn3[1]],
  [Functions.soloBosses]: ['main', homeIcons[11][1]],
  [Functions.garden]: ['claim', herb()],
  [Functions.arena]: ['pay', crossed(sword(), sabre())],
  [Functions.ladder]: ['second', ladder()],
  [Functions.tower]: ['second', homeIcons[9][1]],
  [Functions.recruitment]: ['pay', barPlaces.recruit[1]],
  [Functions.lifeStars]: ['violet', buttons.btn30[1]],
  [Functions.furnace]: ['main', buttons.btn7[1]],
  [Functions.weapons]: ['pay', buttons.btn31[1]],
  [Functions.office]: ['pay', coronet(violet)],
  [Functions.friends]: ['claim', buttons.btn1[1]],
  [Functions.dailyTasks]: ['claim', homeIcons[4][1]],
  [Functions.achievements]: ['pay', trophy],
  [Functions.beasts]: ['second', buttons.btn40[1]],
  [Functions.awakening]: ['violet', buttons.btn6[1]],
  [Functions.welfare]: ['pay', activities[15][1]],
  [Functions.firstRecharge]: ['violet', activities[1][1]],
  [Functions.rankings]: ['pay', homeIcons[6][1]],
  [Functions.targets]: ['main', barPlaces.target[1]],
  [Functions.chat]: ['second', buttons.btn9[1]],
  [Functions.idleRewards]: ['pay', chest()],
  [Functions.highlights]: ['claim', activities[4][1]],
  [Functions.contest]: ['second', homeIcons[5][1]],
  [Functions.treasures]: ['violet', buttons.btn32[1]],
  [Functions.notice]: ['pay', buttons.btn4[1]],
  [Functions.pets]: ['claim', buttons.btn33[1]],
  [Functions.mysteryShop]: ['violet', activities[19][1]],
  [Functions.weaponStars]: ['pay', beside(buttons.btn31[1], shining)],
  104: ['claim', claws],
  105: ['main', plume],
  106: ['lacquer', shell],
  [Functions.equipmentUpgrade]: ['second', beside(armour(), at(0, 0, inked(rise(gold))))],
};
