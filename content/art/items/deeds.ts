/*
 * Builds a table that pairs the keys of events, places and tasks with a Chinese label and an SVG
 * drawing. Scenes that no imported thing covers are composed first as constants, and the table
 * then uses them beside ready-made things. Drawings are strings joined with +, and SVG paints in
 * that order, so a later part covers an earlier one. Two constants serve twice: battle and cave
 * each stand under an event or place and again under a task, so a change to one shows in both.
 */
import { cel, flat, inked, line, rod } from '../brush/ink';
import { sign } from '../brush/lettering';
import {
  bamboo,
  blue,
  copper,
  gold,
  green,
  iron,
  jade,
  orange,
  red,
  steel,
  teal,
  violet,
  wood,
} from '../brush/materials';
import { at, each, mirrored } from '../brush/place';
import { box, disc, star } from '../brush/shape';
import type { Named } from '../icons/icons';
import { armour, crossed, sabre, sword } from '../things/arms';
import { boats } from '../things/boats';
import { peak } from '../things/elements';
import { general, hero, lady, ogre } from '../things/faces';
import { gate, littlePagoda, stall } from '../things/furniture';
import { herb } from '../things/growth';
import { flame, rise } from '../things/lights';
import { beside, padlock } from '../things/marks';
import { ingots } from '../things/money';
import { cards, scroll } from '../things/papers';
import { chat, coronet, flag, hourglass } from '../things/signals';
import { anvil, calendar, pick, ram, torch } from '../things/tools';
import { chest, gift, openChest, sack } from '../things/vessels';

/**
 * Both light spots share one path: disc gives path data, so two discs joined make a single shape
 * with centres at x -8 and 8. They come last because the dark opening would cover them.
 */
const cave =
  cel('M-46 42Q-48 0 -28 -14L-18 -38L8 -44L30 -26L46 42Z', iron, 7) +
  flat('M-22 42Q-26 -6 0 -10Q26 -6 22 42Z', '#1a1030', 3.4) +
  flat(disc(4.4, -8, 12) + disc(4.4, 8, 12), '#ffe25a');
/**
 * The roof must follow the walls. Its lower edge bends from y 4 at the ends to -2 in the middle,
 * while the walls start at -4, so their top edge stays hidden.
 */
const hut =
  cel(box(-30, -4, 60, 46, 3), wood, 5) +
  flat('M-9 42V18Q0 8 9 18V42Z', '#4a2018', 3) +
  cel('M-46 4L-8 -42H8L46 4Q0 -8 -46 4Z', bamboo, 7) +
  line('M-22 -10L-10 -26M22 -10L10 -26M0 -16V-30', bamboo.shade, 3.4);
/**
 * The pole starts at y -10, behind a board that reaches from -34 to 2, so its upper end never
 * shows.
 */
const post =
  rod('M0 -10V46', wood.own, 9) +
  cel('M-42 -34H24L44 -16L24 2H-42Z', wood, 6) +
  line('M-30 -22H14M-30 -10H6', '#5c3018', 4);
/**
 * The order makes the depth. The bucket ends at y 14 but the water, painted later, begins at 9, so
 * the bucket seems to dip in. The wall comes last, and its rim sags to 27 in the middle, just
 * where the water's ellipse ends (18 + 9).
 */
const well =
  mirrored(rod('M-30 18V-22', wood.own, 6)) +
  cel('M-44 -16L-30 -38H30L44 -16Z', red, 5) +
  line('M0 -14V2', '#2a1408', 3) +
  cel(box(-9, 0, 18, 14, 3), wood, 3, 3) +
  cel(disc(36, 0, 18, 9), blue, 4) +
  cel('M-38 18Q0 36 38 18V38Q0 50 -38 38Z', steel, 6);
/**
 * Zero is falsy, so the star at x 0 gets y -24 and hangs 10 above its neighbours. Each block
 * overlaps the one before by 2 units, which leaves no gap between them.
 */
const altar =
  each([-24, 0, 24], (x) => at(x, x ? -14 : -24, cel(star(15, 7), gold, 3, 3))) +
  cel('M-34 2H34L28 16H-28Z', jade, 4) +
  cel(box(-22, 14, 44, 16), steel, 4) +
  cel(box(-42, 28, 84, 14, 3), steel, 4);
const battle = crossed(sword(), sabre());
/**
 * The undefined only fills the first argument, so that the character can go in as the second.
 */
const riddle = scroll(undefined, sign('问', 42, red.own, 0));

/** Pictures of events in the secret realm and the country, and of tasks. */
export const deeds = {
  event_fight: ['拦路', battle],
  event_question: ['提问', riddle],
  event_found: ['拾得', openChest(wood)],
  event_offer: ['客商', sack(orange, ingots, sign('换', 30))],
  mijing_3: ['山洞', cave],
  mijing_4: ['小屋', hut],
  mijing_5: ['木箱', chest(copper)],
  mijing_6: ['锁箱', beside(chest(violet), padlock, 0.5)],
  mijing_8: ['木牌', post],
  mijing_9: ['泉水', well],
  mijing_10: ['客商', sack(teal, ingots, sign('市', 30))],
  mijing_11: ['小店', stall()],
  mijing_16: ['祭坛', altar],
  deed_login: ['登录', calendar('日')],
  deed_quickIdle: ['快速挂机', hourglass],
  deed_recruit: ['招募', cards()],
  deed_chat: ['聊天', chat],
  deed_strengthen: ['强化', at(0, 16, anvil(), 0.86) + at(4, -20, inked(sword()), 0.66, 90)],
  deed_levelHero: ['英雄升级', beside(hero(), rise(), 0.54)],
  deed_arena: ['竞技', battle],
  deed_dungeon: ['副本', cave],
  deed_boss: ['首领', ogre()],
  deed_tower: ['高塔', littlePagoda],
  deed_boat: ['商船', at(0, 34, boats.junk, 0.7)],
  deed_garden: ['药园', herb()],
  deed_mine: ['采矿', at(0, 8, peak(iron), 0.9) + at(8, 4, inked(pick()), 0.7)],
  deed_gift: ['赠礼', gift()],
  deed_shop: ['购物', stall(blue)],
  deed_siege: ['攻城', ram],
  deed_gauntlet: ['过关', gate()],
  deed_realm: ['秘境', torch],
  deed_spendGold: ['花费', ingots],
  deed_country: ['国家', flag(blue, sign('国', 30))],
  deed_lordLevel: ['主公升级', beside(coronet(), rise(green), 0.54)],
  deed_heroes: ['英雄', at(-15, -6, general, 0.76) + at(18, 10, inked(lady()), 0.7)],
  deed_power: ['战力', beside(armour(), flame(), 0.54)],
  deed_towerFloor: ['登塔', beside(littlePagoda, rise(orange), 0.54)],
  deed_stage: ['征程', flag(red, sign('征', 30))],
} satisfies Record<string, Named>;
