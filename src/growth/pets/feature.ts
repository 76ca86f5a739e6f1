/*
 * Registers pets with the rest of the game: their window, controllers, button, first request, and
 * the ways to count, show, receive and log them. The handlers keep no state of their own; they
 * pass through `ShenChongData` for what the player has and through the definitions for table rows.
 * Shared code calls them with records of other kinds, too, so they tell pets by `ShenChongVo`.
 */
import { getOneAttributes } from '../../config/formats/attributes';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { CORE, UI_ID_SHENCHONG } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { ShenChongBagCommand, ShenChongController } from './ShenChongCommands';
import { ShenChongData } from './ShenChongData';
import { ShenChongEvent } from './ShenChongEvents';
import { showPet } from './showPet';
import { ShenChongDefinition, ShenChongSkillDefinition, ShenChongVo } from './tables';
import { visitPets } from './visitPets';

/**
 * The window's module is imported dynamically, which keeps its code out of the first load.
 */
const views = later(() => import('./ShenChongModule'));

export const pets = feature({
  windows: { [UI_ID_SHENCHONG]: { view: () => new views.ShenChongModule() } },
  controllers: [ShenChongController, controller(CORE, ShenChongBagCommand)],
  buttons: {
    [Buttons.pets]: { way: visitPets, note: () => ShenChongData.instance.setNote() },
  },
  firstLook: [
    { gates: [Functions.pets], ask: () => MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, new ShenChongEvent()) },
  ],
  // For a record that isn't a pet the answer is `undefined`, which differs from 0, the count of a
  // pet that the player lacks.
  countOf: (record) => (record instanceof ShenChongVo ? ShenChongData.instance.getCount(record.itemId) : undefined),
  showDetail(record) {
    if (record instanceof ShenChongVo) showPet(record);
    // Tells the caller whether the record was a pet and has been shown here.
    return record instanceof ShenChongVo;
  },
  resources: {
    pet({ pid, itemId, number: num }) {
      const pets = ShenChongData.instance;
      // The old count has to be read before `addList` changes the list, because it is the result.
      const before = pets.getCount(itemId);
      pets.addList(Object.assign(ShenChongDefinition.instance.getVo(itemId), { id: Number(pid), num }));
      return before;
    },
  },
  rewardKinds: { pet: (id) => ShenChongDefinition.instance.getVo(id) },
  logValues: {
    [LogKinds.petSkill](value) {
      const { level, effect } = ShenChongSkillDefinition.instance.getVo(value);
      // The defaults stand in for a skill whose effect yields no attribute.
      const [key = '', gain = 0] = getOneAttributes(effect);
      return `Lv${level} ${AttributeDefinition.instance.getNameAtt2(key, gain)}`;
    },
    [LogKinds.pet]: (value) => ShenChongDefinition.instance.getVo(value).name,
  },
});
