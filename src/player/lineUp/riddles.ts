import { MAGIC } from '../../battle/rules';
import { headOf, MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import { UI_ID_FORMATION, UI_ID_MAIN_SKILL } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons, type Way } from '../../core/ui/places';
import { AutoUtil } from '../../core/util/AutoUtil';
import { single } from '../../engine/single';
import { beastName } from '../../growth/beasts/beastArt';
import { MainSkillData } from '../../growth/beasts/MainSkillData';
import { STAGES } from '../../mainscene/campaign/rules';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { portraitOf } from '../../widgets/heroes/visitHero';
import { leadTo } from '../../widgets/leadTo';
import type { HeroVo } from '../hero/HeroVo';
import type { UnitVo } from '../hero/UnitVo';
import { RoleData } from '../RoleData';
import { FormationData } from './FormationData';
import { OutlookData } from './OutlookData';
import { DARING, LAST_FRONT, type Order, strengthAgainst, type Weakness, weaknessOf } from './rules';
import { TacticalDefinition } from './tables';

// Some foes beat most line-ups, but lose to a certain order even if the team hasn't grown. Their stage names that
// weakness. Players can guess it from a hint. In the first city they see it in the fight.

interface Words {
  /** Id of the hint that players see before the second defeat. Weaknesses without a hint are explained at once. */
  clue?: number;
  /** Whether a hero helps against the foe. Missing if the same heroes only have to change places or formation. */
  wants?: (hero: HeroVo, value: number) => boolean;
  /** Which fighters the hint counts, if not those whom `wants` names. */
  counts?: (hero: HeroVo, value: number) => boolean;
  /**
   * Ids of texts: about the defeat, the advice, and how to follow it. The note beside the line-up uses the advice,
   * unless `warning` and `praise` name other texts.
   */
  lost: number;
  advice: number;
  how: number;
  warning?: number;
  praise?: number;
  /**
   * Opens the window where players follow the advice, with the value of the weakness. Without `way`, `place` is used.
   */
  way?: (value: number) => void;
  /** The window where players follow the advice, if it needs no value. Without `way` and `place`, the line-up opens. */
  place?: Way;
  /** The name that the texts mention, such as that of a formation. */
  nameOf?: (value: number) => string;
}

export const casts = ({ act_type }: HeroVo): boolean => act_type === MAGIC;

/** Texts for the first city, where the defeat itself shows what helps. */
const seen: Partial<Record<Weakness, Words>> = {
  lone: {
    lost: 1011602 /* {0}一扫，站前… */,
    advice: 1011600 /* 前排只留一人 */,
    how: 1011601 /* 其余的人拖到后排 */,
    warning: 1011603 /* 他扫前排！ 只留… */,
    praise: 1011604 /* 好阵！一扫只倒一… */,
  },
  wide: {
    lost: 1012350 /* {0}隔空一拳，… */,
    advice: 1012351 /* 前排站满三人 */,
    how: 1012352 /* 把后排的人拖到前… */,
    warning: 1012353 /* 他专打后排！ 前… */,
    praise: 1012354 /* 好阵！后排没几个… */,
  },
  spells: {
    wants: casts,
    lost: 1012355 /* {0}刀枪不入，… */,
    advice: 1012356 /* 带两名会法术的英… */,
    how: 1012357 /* 点英雄，换人上阵 */,
    warning: 1012358 /* 刀枪不入！ 带两… */,
    praise: 1012359 /* 好！法术伤得了他… */,
  },
  arms: {
    wants: (hero) => !casts(hero),
    lost: 1012360 /* {0}用锅接住了… */,
    advice: 1012361 /* 会法术的最多留两… */,
    how: 1012362 /* 点英雄，换上刀枪… */,
    warning: 1012363 /* 她接法术！ 会法… */,
    praise: 1012364 /* 好！刀枪她接不住… */,
  },
};

/** The ids of the countries' names follow this one. */
const COUNTRIES = 1006220 /* 全部 */;
/** Texts for the other cities. The text about the defeat is a joke that hints at the weakness. */
const guessed: Partial<Record<Weakness, Words>> = {
  // “只砍前排的主公” “{0}眼里只有主公，站在前排就追…” “主公站后排” “把主公拖到后排”
  hidden: { clue: 1013600, lost: 1013000, advice: 1013001, how: 1013002 },
  // “专追后排的主公” “{0}专追后排的主公，您站前面他…” “主公站前排” “把主公拖到前排”
  bold: { clue: 1014000, lost: 1014001, advice: 1014002, how: 1014003 },
  // “专堵正中的主公” “{0}死守正中间，主公一步也过不…” “主公别站正中间” “把主公拖到边上”
  aside: { clue: 1017606, lost: 1017607, advice: 1017608, how: 1017609 },
  // “躲后排来的法术” “{0}眼尖腿快，后排来的法术全躲…” “会法术的站前排” “把一名拖到前排”
  near: { clue: 1017602, lost: 1017603, advice: 1017604, how: 1017605 },
  // “最爱撞一整排人” “{0}最爱撞人墙，前排站满三个就…” “前排只留两人” “拖一人到后排”
  thin: { clue: 1013601, lost: 1013003, advice: 1013019, how: 1013020 },
  // “怕迎面一整排人” “{0}只怕人墙，迎面少站一个就钻…” “前排站满三人” “把后排的人拖到前排”
  wide: { clue: 1013602, lost: 1013004, advice: 1012351, how: 1012352 },
  // “怕三道法术齐发” “{0}皮厚，刀枪当挠痒，三道法术…” “带三名会法术的” “从援军里换上来”
  spells: { clue: 1013603, wants: casts, lost: 1013005, advice: 1013006, how: 1013007 },
  // “见两道法术就偷” “{0}专偷法术，有两个人念咒就偷…” “会法术的最多一名” “从援军里换上来”
  arms: { clue: 1013604, wants: (hero) => !casts(hero), counts: casts, lost: 1013008, advice: 1013009, how: 1013007 },
  formation: {
    clue: 1013605 /* 见了{1}就眼花 */,
    nameOf: (id) => TacticalDefinition.instance.getVo(id).name.replaceAll('[br]', ''),
    way(id) {
      FormationData.instance.soughtId = id;
      leadTo(`1,${UI_ID_FORMATION},1`, 'peidai');
    },
    lost: 1013010 /* {0}一见{1}… */,
    advice: 1013011 /* 换上{1} */,
    how: 1013012 /* 在阵法里选它 */,
  },
  beast: {
    clue: 1013606 /* 怕先听见{1}叫 */,
    place: () => leadTo(`1,${UI_ID_MAIN_SKILL},0`, 'orderBtn'),
    nameOf: beastName,
    lost: 1013013 /* {0}只要先听见… */,
    advice: 1013014 /* 让{1}打头阵 */,
    how: 1013015 /* 点左上角的“顺序… */,
  },
  country: {
    clue: 1013607 /* 怕撞见两名{1}… */,
    wants: ({ country }, value) => country === value,
    nameOf: (country) => getLanguage(COUNTRIES + country),
    lost: 1013016 /* {0}在{1}欠… */,
    advice: 1013017 /* 带两名{1}英雄 */,
    how: 1013007 /* 从援军里换上来 */,
  },
};
/** Praise after the player has read the answer, and praise for an answer that the player has found alone. */
const [ANSWERED, FOUND] = [1013018 /* 对了，这下占上风… */, 1013608 /* 这阵容正是克星！… */];
/** Stands below a hint. */
const THINK = 1013609 /* 对症下药，兴许能… */;
/** Shows that the fight may go either way. */
export const EVEN = 1016504 /* 五五开，放手一搏 */;
/** In the first cities, players hear of a weakness only after a defeat. */
const FIRST_CITIES = 3;
/** After this many defeats the game tells the answer. */
const DEFEATS_TO_ANSWER = 2;
/** Players hear at most this many stages before who will help against a foe. */
const STAGES_AHEAD = 15;

/** The weakness of the next foe, in words. */
interface Question {
  leader: UnitVo;
  isSolved: boolean;
  /**
   * Texts: about the defeat, the advice or hint, how to follow it, and the note beside the line-up. `way` leads to the
   * right window.
   */
  lost: string;
  advice: string;
  how: number;
  way: Way;
  note: string;
  /** The power that is missing in the present order. Undefined until the server has answered. */
  missing: number | undefined;
  /** Whether the player may know of the weakness: after a defeat, or past the first cities. */
  isKnown: boolean;
  /** Whether the player should fight now. */
  isReady: boolean;
  /** Whether spells decide the fight. Heroes who cast them then have a mark. */
  isOfSpells: boolean;
  wants?: (hero: HeroVo) => boolean;
}

/** The foes of the next stage. They are read once, as the advice for each hero asks for them. */
class Foes {
  private known?: { group: number; units: UnitVo[] };

  at(group: number): UnitVo[] {
    if (this.known?.group !== group) {
      this.known = { group, units: unitsOf(MonsterGroupDefinition.instance.find(group)?.group_config) };
    }
    return this.known.units;
  }
}

const fighting = (): HeroVo[] => RoleData.instance.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_FRONT);

/** The order in which the player would fight now. */
const orderNow = (): Order => ({
  heroes: fighting().map(({ heroId, teamPos, country, act_type }) => ({ heroId, place: teamPos, country, act_type })),
  formation: FormationData.instance.curId,
  beast: MainSkillData.instance.skillAllId[0],
});

const wordsOf = (kind: Weakness, stage: number): Words | undefined =>
  (stage <= STAGES ? seen[kind] : undefined) ?? guessed[kind];

/**
 * The next foe against whom this hero helps, and the foe's stage. Undefined if the stage is far away, or if the present
 * line-up wins there.
 */
export function foeThatWants(hero: HeroVo): { stage: number; name: string } | undefined {
  const { dungeonId } = RoleData.instance;
  const order = orderNow();
  const ahead = BattleDefinition.instance.list.filter(({ id }) => id > dungeonId && id <= dungeonId + STAGES_AHEAD);
  const found = ahead.find(({ id, weakness }) => {
    const [kind, value = 0] = weaknessOf(weakness) ?? [];
    return kind && wordsOf(kind, id)?.wants?.(hero, value) && strengthAgainst(order, weakness) !== 1;
  });
  const foes = found && unitsOf(MonsterGroupDefinition.instance.find(found.monster_id)?.group_config);
  return foes && { stage: found.id, name: headOf(foes)?.name ?? '' };
}

/** The weakness of the next foe, in words. Undefined if the foe has none. */
export function nextRiddle(): Question | undefined {
  const { nowBattleVo, fooled, enough, dungeonId } = RoleData.instance;
  const { weakness = '', monster_id = 0 } = nowBattleVo ?? {};
  const [kind, value = 0] = weaknessOf(weakness) ?? [];
  // Only foes with a weakness are read.
  const riddle = kind && wordsOf(kind, dungeonId);
  const leader = riddle && headOf(single(Foes).at(monster_id));
  if (!leader) return undefined;
  const order = orderNow();
  const isSolved = strengthAgainst(order, weakness) === 1;
  const { clue = 0, lost, advice, how, way, place = `1,${UI_ID_FORMATION},0`, wants, counts = wants, nameOf } = riddle;
  const isTold = !clue || fooled >= DEFEATS_TO_ANSWER;
  const { warning = isTold ? advice : clue, praise = isTold ? ANSWERED : FOUND } = riddle;
  const tell = (text: number): string => getLanguage(text, leader.name, nameOf?.(value) ?? '');
  // Tells how many of the needed heroes are in the line-up already.
  const counted = clue && counts && fighting().filter((hero) => counts(hero, value)).length;
  const asked = tell(warning) + (counted === undefined || !clue ? '' : getLanguage(1013623 /* ，现在{0}名 */, counted));
  // Even the right order may be too weak. The text promises a victory only after the server's answer.
  const missing = OutlookData.instance.missing(order);
  const isEven = !!missing && OutlookData.instance.isEven;
  const lacks = missing && getLanguage(1013021 /* 对了！这样再加{… */, AutoUtil.getNumberStr1(missing));
  const right = isEven ? getLanguage(EVEN) : lacks || tell(praise);
  return {
    leader,
    isSolved,
    lost: tell(lost),
    advice: tell(isTold ? advice : clue),
    how: isTold ? how : THINK,
    way: way ? () => way(value) : place,
    note: isSolved ? right : asked,
    missing,
    isKnown: enough > 0 || dungeonId > FIRST_CITIES * STAGES,
    isReady: isSolved && (missing === 0 || isEven),
    isOfSpells: kind === 'near' || counts === casts || wants === casts,
    wants: wants && ((hero) => wants(hero, value)),
  };
}

const unsolved = (): Question | undefined => {
  const riddle = nextRiddle();
  return riddle?.isSolved ? undefined : riddle;
};

/** The note about the next foe, if that foe fears a formation or beast that the player doesn't use yet. */
export function fearOf(what: 'formation' | 'beast'): string | undefined {
  const [kind] = weaknessOf(RoleData.instance.nowBattleVo?.weakness ?? '') ?? [];
  const riddle = kind === what ? unsolved() : undefined;
  return riddle && getLanguage(1015107 /* {0}：{1} */, riddle.leader.name, riddle.note);
}

/**
 * What the player should do before automatic fights go on: the id of the text. Undefined if the next fight will be won.
 */
export function neededFirst(): number | undefined {
  const riddle = nextRiddle();
  const { missesUsual } = RoleData.instance;
  if (riddle?.isKnown && !riddle.isSolved && riddle.missing !== 0) return 1015100 /* 先换个阵容 */;
  if (!missesUsual && !riddle?.isKnown) return undefined;
  const missing = OutlookData.instance.missing(orderNow());
  if (missing === 0 || OutlookData.instance.isEven) return undefined;
  return missesUsual ? 1017600 /* 先换回阵容 */ : 1015108 /* 先变强一点 */;
}

/** Whether only growth helps: the player has lost to the next boss, and that boss has no weakness to use. */
export const isBarred = (): boolean =>
  RoleData.instance.enough > RoleData.instance.power && !RoleData.instance.fooled && !unsolved();

/** The text after a defeat by a foe with a weakness. */
export const lostTo = (): string => unsolved()?.lost ?? '';

/** Advises another line-up, if the next foe has a weakness. */
export function answerStep(): GrowthStep | undefined {
  const riddle = unsolved();
  return riddle && { says: riddle.advice, pic: '2_json.btn5', gain: 0, use: riddle.how, way: riddle.way };
}

/** The same advice for the list of steps to grow, where players see it only after a defeat. */
export function answerSteps(): GrowthStep[] {
  const { enough, power, dungeonId } = RoleData.instance;
  const step = enough && dungeonId > STAGES ? answerStep() : undefined;
  return step ? [{ ...step, gain: power * (DARING - 1) }] : [];
}

/**
 * Advises a hero from outside who helps against the next foe. Players may have kept the hero for this. Riddles of later
 * cities only give hints, and the main screen shows these.
 */
export function helperSteps(): GrowthStep[] {
  const { dungeonId, power } = RoleData.instance;
  const { wants, leader, how, way } = (dungeonId <= STAGES && unsolved()) || {};
  const helpers = wants ? RoleData.instance.getChooseHeros().filter(wants) : [];
  const [helper] = helpers.sort((a, b) => b.quality - a.quality || b.fighting - a.fighting);
  if (!helper || !way) return [];
  const says = getLanguage(1019273 /* {0}对付得了{… */, helper.name, leader!.name);
  return [{ says, ...portraitOf(helper), at: Buttons.lineUp, gain: power * (DARING - 1), use: how, way }];
}

/** Whether `hero` helps against the next foe, and `before` doesn't. Then even a weaker hero is better. */
export function isWantedInPlaceOf(hero: HeroVo, before: HeroVo | undefined): boolean {
  const wants = unsolved()?.wants;
  return !!wants?.(hero) && !(before && wants(before));
}

/** Whether the line-up would lose a hero who helps against the next foe. */
export function isMissedAfter(hero: HeroVo, before: HeroVo): boolean {
  const wants = nextRiddle()?.wants;
  return !!wants?.(before) && !wants(hero);
}
