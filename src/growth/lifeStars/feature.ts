/*
 * Tells the rest of the game how to deal with life stars: their window and its gate, their
 * commands, the button with its red dot, and how to show, look up and log a star. Most entries are
 * functions that ask `LifeStarData` or the table when they are called, so they give the state of
 * that moment.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { Periods } from '../../config/periods';
import { CORE, UI_ID_LIFESTAR } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { GuideManager } from '../../widgets/GuideManager';
import { LifeStarChangeCommand, LifeStarController } from './LifeStarCommands';
import { LifeStarData } from './LifeStarData';
import { LifeStarTip } from './LifeStarTip';
import { LifeStarDefinition, LifeStarVo } from './tables';

/**
 * The window's code comes through a dynamic import, so `LifeStarModule` is read inside `view` and
 * not while this module loads.
 */
const views = later(() => import('./LifeStarModule'));

const forget = (): void => LifeStarData.instance.clear();

export const lifeStars = feature({
  windows: { [UI_ID_LIFESTAR]: { view: () => new views.LifeStarModule(), gate: Functions.lifeStars } },
  controllers: [LifeStarController, controller(CORE, LifeStarChangeCommand)],
  resources: {
    /** Only lost stars count here. New ones come with `LifeStarChangeEvent`. */
    star({ pid, number }): undefined {
      // `pid` is turned into a number because stars have numeric ids. Any other amount is ignored.
      if (number === 0) LifeStarData.instance.delVo(Number(pid));
    },
  },
  linkRestored: forget,
  buttons: {
    [Buttons.lifeStars]: {
      way() {
        // Cleared before the window is asked for, so that a star from an earlier visit isn't
        // carried into this one.
        LifeStarData.instance.curVo = undefined;
        GuideManager.show(`1,${UI_ID_LIFESTAR},0`);
      },
      note: () => LifeStarData.instance.canNote,
      bargain: () => HdAddData.instance.getState(Periods.lifeStars),
    },
  },
  showDetail(record) {
    // False leaves records of other kinds to the caller.
    if (!(record instanceof LifeStarVo)) return false;
    LifeStarTip.instance.show(record);
    return true;
  },
  rewardKinds: { star: (id) => LifeStarDefinition.instance.getVo(id) },
  worn: { 4: (hero, slot) => LifeStarData.instance.getHeroLifeStar(hero, slot) },
  logValues: { [LogKinds.lifeStar]: (value) => LifeStarDefinition.instance.getVo(value).name },
});
