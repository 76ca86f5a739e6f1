/*
 * Registers treasures with the client: one record names the window, the controllers and the
 * functions that other parts call for counts, details, rewards, worn slots and names in logs. What
 * the player owns is read from BaoWuData, and what the tables say from BaoWuDefinition, so nothing
 * is stored here.
 */
import { LogKinds } from '../../config/logKinds';
import { CORE, UI_ID_BAOWU } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { GuideManager } from '../../widgets/GuideManager';
import { BaoWuChangeCommand, BaoWuController } from './BaoWuCommands';
import { BaoWuData } from './BaoWuData';
import { showTreasure } from './showTreasure';
import { BaoWuDefinition, BaoWuVo } from './tables';

const views = later(() => import('./BaoWuModule'));

/**
 * Runs when a lost connection is back. Without it, treasures that the server dropped meanwhile
 * would stay in the client.
 */
const forget = (): void => BaoWuData.instance.clear();

export const treasures = feature({
  windows: { [UI_ID_BAOWU]: { view: () => new views.BaoWuModule() } },
  controllers: [BaoWuController, controller(CORE, BaoWuChangeCommand)],
  countOf: (record) => (record instanceof BaoWuVo ? BaoWuData.instance.getbaowuNum(record.baowuId) : undefined),
  showDetail(record) {
    if (record instanceof BaoWuVo) showTreasure(record);
    // False tells the caller that the record is no treasure and that nothing was shown.
    return record instanceof BaoWuVo;
  },
  resources: {
    /** Only lost treasures count here. New ones come with `BaoWuChangeEvent`. */
    treasure({ pid, number }): undefined {
      if (number === 0) BaoWuData.instance.delBag(Number(pid));
      // Counts up for each entry, even if its number isn't 0 and nothing was removed.
      BaoWuData.instance.update++;
    },
  },
  linkRestored: forget,
  buttons: {
    [Buttons.treasures]: {
      way() {
        BaoWuData.instance.baoBol = true;
        GuideManager.show(`1,${UI_ID_BAOWU},0`);
      },
      note: () => BaoWuData.instance.setNote(),
    },
  },
  rewardKinds: { treasure: (id) => BaoWuDefinition.instance.getVo1(id) },
  worn: { 3: (hero, slot) => BaoWuData.instance.getHeroBaowu(hero, slot) },
  logValues: { [LogKinds.treasure]: (value) => BaoWuDefinition.instance.getVo1(value).name },
});
