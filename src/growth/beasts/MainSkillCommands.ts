/*
 * Turns events about beasts and their books into server requests, and writes the answers into
 * MainSkillData, whose counters tell the views to redraw. `reply` gets the sent event along with
 * the answer, so several commands work out the change from their own request. The stored state
 * changes first and the counters rise last, so a view that reacts to a counter finds the new
 * state.
 */
import { initObject } from '../../config/loading/table';
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { MainSkillData, type ShengshouVo, type WornBooks } from './MainSkillData';
import {
  ShengShEvent,
  ShengShFJEvent,
  ShengShLvEvent,
  ShengShoffEvent,
  ShengShSkillEvent,
  ShengShSkillEvent1,
  ShengShTuiEvent,
} from './MainSkillEvents';
import { BEASTS, BOOK_BAG } from './rules';
import { ShengShSkillDefinition } from './tables';

/** Takes new, changed and lost books from a push. */
export const ShengShTuiCommand = command(ShengShTuiEvent, ({ data }) => {
  const beasts = MainSkillData.instance;
  for (const record of Array.isArray(data) ? data : []) {
    if (record.bagType !== BOOK_BAG) continue;
    // The row is looked up by the kind of the book, but `addList` matches books by their own `id`,
    // so the record has to be merged in first.
    const book = ShengShSkillDefinition.instance.getVo(record.propId);
    initObject(book, record);
    // A count of 0, or a row without `beast_id`, takes the book out of the list.
    beasts.addList(book, record.num > 0 && book.beast_id ? 1 : 2);
  }
  beasts.noteChange++;
});

/** Tells all views that the books in these places have changed. */
function worn(places: number[]): void {
  const beasts = MainSkillData.instance;
  beasts.location = places;
  // Without places `peidupdate` stays as it is, while the two general counters still rise.
  if (places.length) beasts.peidupdate++;
  beasts.shsupdate++;
  beasts.noteChange++;
}

interface Beasts {
  levelMap?: Record<number, ShengshouVo>;
  skillMap?: Record<number, WornBooks>;
  skillList?: number[];
}

const ShengSHCommand = command(ShengShEvent, RmList.WAR_SHENGSHOUCHAX, {
  body: (_) => ({}),
  reply({ levelMap = {}, skillMap = {}, skillList = [] }: Beasts) {
    const beasts = MainSkillData.instance;
    // A beast that the answer leaves out keeps its levels, whereas the worn books are replaced as
    // a whole.
    for (const beast of BEASTS) if (levelMap[beast]) beasts.levelMap[beast] = levelMap[beast];
    beasts.skillMap = skillMap;
    beasts.skillAllId.splice(0, Number.POSITIVE_INFINITY, ...skillList);
    beasts.shsupdate++;
    beasts.noteChange++;
  },
});

const ShengShSkillCommand1 = command(ShengShSkillEvent1, RmList.WAR_SHENGSHOUSINGLE, {
  body: ({ skillId: pid, skilltype: type }) => ({ type, pid }),
  reply(_, { skillId, skilltype }) {
    const beasts = MainSkillData.instance;
    const book = beasts.getBagSkillId(skillId);
    // `xiuUseSkill` also takes the book from a beast that already reads it. If the book is no
    // longer in the list, nothing is moved and no place is reported.
    worn(book ? [beasts.xiuUseSkill(book, skilltype)] : []);
  },
});

const ShengShoffCommand = command(ShengShoffEvent, RmList.WAR_MAINSKILLOFF, {
  body: ({ skilltype: type, pid }) => ({ type, pid }),
  reply(_, { skilltype, pid }) {
    const beasts = MainSkillData.instance;
    const book = beasts.getBagSkillId(pid);
    worn(book ? [beasts.xiuUseSkill1(book, skilltype)] : []);
  },
});

const ShengShSkillCommand = command(
  ShengShSkillEvent,
  ({ bol }) => (bol ? RmList.WAR_SHENGSHOUALL : RmList.WAR_SHENGSHOUYJXZ),
  {
    body: ({ pos }) => pos,
    reply(data, { pos }) {
      // The answer has two forms. A bare array such as [1, 3] holds only the changed places, so
      // `books` is empty and the beast ends up with none. An object holds the books by place, with
      // `location` beside them.
      const { location = [], ...books } = Array.isArray(data) ? { location: data } : data;
      MainSkillData.instance.skillMap[pos] = books;
      worn(location);
    },
  },
);

const SWAPPED = 100211 /* 顺序换好了 */;
const ShengShFJCommand = command(ShengShFJEvent, RmList.WAR_SHENGSHOUFENJ, {
  body: ({ skillALL: [lo, ll] }) => ({ lo, ll }),
  reply(_, { skillALL: [beast, place] }) {
    ErrorCode.addCode(SWAPPED);
    const beasts = MainSkillData.instance;
    const { skillAllId: order } = beasts;
    // This slot must be filled before the next line overwrites the other one. With the order [1,
    // 2, 3, 4], beast 1 and place 3, it becomes [3, 2, 3, 4] and then [3, 2, 1, 4].
    order[order.indexOf(beast)] = order[place - 1];
    order[place - 1] = beast;
    beasts.skillId.length = 0;
    beasts.skillChange1++;
  },
});

const LEARNS = 2;
const ShengShLvCommand = command(ShengShLvEvent, RmList.WAR_SHENGSHOULEVEL, {
  body: ({ skilltype: type, shstype: updateType }) => ({ type, updateType }),
  reply({ level, sch }, { skilltype, shstype }) {
    const beasts = MainSkillData.instance;
    const { skill = 1 } = beasts.levelMap[skilltype] ?? {};
    // Level and progress come from the answer, but the skill is counted here: kind 2 turns skill 3
    // into 4, and kind 1 leaves it at 3.
    beasts.levelMap[skilltype] = { level, sch, skill: skill + Number(shstype === LEARNS) };
    beasts.eftChange++;
    beasts.shsupdate++;
    beasts.noteChange++;
  },
});

export const MainSkillController = controller(
  UI_ID_MAIN_SKILL,
  ShengSHCommand,
  ShengShSkillCommand1,
  ShengShSkillCommand,
  ShengShFJCommand,
  ShengShLvCommand,
  ShengShoffCommand,
);
