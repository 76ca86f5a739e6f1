/*
 * Connects the simulator's events with the server and with `MoniZhdData`. One command asks for a
 * fighter's values and shows the answer in a tip, and the other stores the totals of a fight.
 */
import { UI_ID_MONIZHD } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import { Kinds, MoniZhdData } from './MoniZhdData';
import { MoniZhdChangeEvent, MoniZhdHeroEvent } from './MoniZhdEvents';
import { MoniZhdTip } from './MoniZhdTip';

/** Asks the server for a fighter's values. Values that it leaves out are those of the table. */
const MoniZhdHeroCommand = command(MoniZhdHeroEvent, RmList.WAR_MONIZHDHEROCHAX, {
  body: ({ heroId: heroid, lv: level, type1: type, ext }) => ({ heroid, level, type, ext }),
  reply: (values, { heroId, type1 }) => {
    const units = UnitDefinition.instance;
    // Kinds other than heroes are looked up as monsters.
    const unit = type1 === Kinds.heroes ? newHero(heroId) : units.getMonster(heroId);
    MoniZhdTip.instance.show(Object.assign(unit, values));
  },
});

export const MoniZhdChangeCommand = command(MoniZhdChangeEvent, ({ data: totals }) => {
  // Without totals, the values of the last fight stay.
  if (!totals) return;
  const simulator = MoniZhdData.instance;
  simulator.zhdTime = totals.totalTime;
  // Anything but an array counts as an empty list, so no fighters of an earlier fight remain.
  simulator.zhdList = Array.isArray(totals.atkResInfo) ? totals.atkResInfo : [];
  simulator.zhdList1 = Array.isArray(totals.defResInfo) ? totals.defResInfo : [];
});

export const MoniZhdController = controller(UI_ID_MONIZHD, MoniZhdHeroCommand);
