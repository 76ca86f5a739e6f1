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
  type ShengShTuiEvent,
} from './MainSkillEvents';
import { BEASTS } from './rules';
import { ShengShSkillDefinition } from './tables';

const BOOKS = 8;

/** Takes books in, and out. */
export class ShengShTuiCommand {
  execute({ data }: ShengShTuiEvent): void {
    const state = MainSkillData.instance;
    for (const record of Array.isArray(data) ? data : []) {
      if (record.bagType !== BOOKS) continue;
      const book = ShengShSkillDefinition.instance.getVo(record.propId);
      initObject(book, record);
      state.addList(book, record.num > 0 && book.beast_id ? 1 : 2);
    }
    state.noteChange++;
  }
}

/** Called when other books lie in these places. */
function worn(places: number[]): void {
  const state = MainSkillData.instance;
  state.location = places;
  if (places.length) state.peidupdate++;
  state.shsupdate++;
  state.noteChange++;
}

interface Beasts {
  levelMap?: Record<number, ShengshouVo>;
  skillMap?: Record<number, WornBooks>;
  skillList?: number[];
}

const ShengSHCommand = command(RmList.WAR_SHENGSHOUCHAX, {
  body: (_: ShengShEvent) => ({}),
  reply({ levelMap = {}, skillMap = {}, skillList = [] }: Beasts) {
    const state = MainSkillData.instance;
    for (const beast of BEASTS) if (levelMap[beast]) state.levelMap[beast] = levelMap[beast];
    state.skillMap = skillMap;
    state.skillAllId.splice(0, Number.POSITIVE_INFINITY, ...skillList);
    state.shsupdate++;
    state.noteChange++;
  },
});

const ShengShSkillCommand1 = command(RmList.WAR_SHENGSHOUSINGLE, {
  body: ({ skillId: pid, skilltype: type }: ShengShSkillEvent1) => ({ type, pid }),
  reply(_, { skillId, skilltype }) {
    const state = MainSkillData.instance;
    const book = state.getBagSkillId(skillId);
    worn(book ? [state.xiuUseSkill(book, skilltype)] : []);
  },
});

const ShengShoffCommand = command(RmList.WAR_MAINSKILLOFF, {
  body: ({ skilltype: type, pid }: ShengShoffEvent) => ({ type, pid }),
  reply(_, { skilltype, pid }) {
    const state = MainSkillData.instance;
    const book = state.getBagSkillId(pid);
    worn(book ? [state.xiuUseSkill1(book, skilltype)] : []);
  },
});

const ShengShSkillCommand = command(
  ({ bol }: ShengShSkillEvent) => (bol ? RmList.WAR_SHENGSHOUALL : RmList.WAR_SHENGSHOUYJXZ),
  {
    body: ({ pos }) => pos,
    reply(data, { pos }) {
      const { location = [], ...books } = Array.isArray(data) ? { location: data } : data;
      MainSkillData.instance.skillMap[pos] = books;
      worn(location);
    },
  },
);

const SWAPPED = 100211 /* 顺序换好了 */;
const ShengShFJCommand = command(RmList.WAR_SHENGSHOUFENJ, {
  body: ({ skillALL: [lo, ll] }: ShengShFJEvent) => ({ lo, ll }),
  reply(_, { skillALL: [beast, place] }) {
    ErrorCode.addCode(SWAPPED);
    const state = MainSkillData.instance;
    const { skillAllId: order } = state;
    order[order.indexOf(beast)] = order[place - 1];
    order[place - 1] = beast;
    state.skillId.length = 0;
    state.skillChange1++;
  },
});

const LEARN = 2;
const ShengShLvCommand = command(RmList.WAR_SHENGSHOULEVEL, {
  body: ({ skilltype: type, shstype: updateType }: ShengShLvEvent) => ({ type, updateType }),
  reply({ level, sch }, { skilltype, shstype }) {
    const state = MainSkillData.instance;
    const { skill = 1 } = state.levelMap[skilltype] ?? {};
    state.levelMap[skilltype] = { level, sch, skill: skill + Number(shstype === LEARN) };
    state.eftChange++;
    state.shsupdate++;
    state.noteChange++;
  },
});

export const MainSkillController = controller(
  UI_ID_MAIN_SKILL,
  [ShengShEvent, ShengSHCommand],
  [ShengShSkillEvent1, ShengShSkillCommand1],
  [ShengShSkillEvent, ShengShSkillCommand],
  [ShengShFJEvent, ShengShFJCommand],
  [ShengShLvEvent, ShengShLvCommand],
  [ShengShoffEvent, ShengShoffCommand],
);
