import { Functions } from '../../config/functions';
import { CORE, UI_ID_MAIN_SKILL } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { MainSkillController, ShengShTuiCommand } from './MainSkillCommands';
import { MainSkillData } from './MainSkillData';
import { ShengShEvent } from './MainSkillEvents';
import { ShengShSkillDefinition } from './tables';

const views = later(() => import('./MainSkillModule'));

const ask = (): void => {
  if (isOpen(Functions.beasts)) MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShEvent());
};

/** The four sacred beasts and the lord's skills. */
export const beasts = feature({
  windows: { [UI_ID_MAIN_SKILL]: { view: () => new views.MainSkillModule() } },
  controllers: [MainSkillController, controller(CORE, ShengShTuiCommand)],
  resources: {
    /**
     * Takes a new or lost book. The answer is the number of books before, from which the gain for the message is worked
     * out.
     */
    b_skill({ pid, itemId, number }) {
      const book = ShengShSkillDefinition.instance.getVo(itemId);
      const isNew = !MainSkillData.instance.getBagSkillId(Number(pid));
      MainSkillData.instance.addList(
        Object.assign(book, { id: Number(pid), pid: Number(pid), itemId }),
        number > 0 ? 1 : 2,
      );
      return number > 0 ? number - Number(isNew) : undefined;
    },
  },
  firstLook: [{ gates: [Functions.beasts], ask }],
  /** The server sends all books again. */
  linkRestored() {
    MainSkillData.instance.clear();
    ask();
  },
  buttons: {
    [Buttons.beasts]: {
      way: `1,${UI_ID_MAIN_SKILL},0`,
      note: () => MainSkillData.instance.setNote(),
    },
  },
  rewardKinds: { b_skill: (id) => ShengShSkillDefinition.instance.getVo(id) },
});
