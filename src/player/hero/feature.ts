/*
 * Registers the heroes' window, hero rewards, log names and the hero popup with the rest of the
 * game. The window's code is imported lazily through `views`, while the popup and `newHero` are
 * imported directly.
 */
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { UI_ID_ROLE } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later, loadViews } from '../../core/later';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { RoleData } from '../RoleData';
import { HeroVo, newHero } from './HeroVo';

const views = later(() => import('./RoleModule'));

/** The window of heroes, the popup about a hero, and the lists to choose heroes from. */
export const heroes = feature({
  windows: { [UI_ID_ROLE]: { view: () => new views.RoleModule(), calls: () => RoleData.instance.canNote } },
  rewardKinds: { hero: (id) => newHero(id) },
  logValues: { [LogKinds.hero]: (value) => newHero(Number(value)).name },
  // `views` can be used here because the views have loaded by then. The first hero is prepared
  // only if the heroes' function is open.
  mainBuilt: () => void loadViews().then(() => isOpen(Functions.heroes) && views.prepareFirstHero()),
  showDetail(record) {
    if (record instanceof HeroVo) RoleTip.instance.show(record);
    // The result tells whether the record was a hero; for others nothing is shown.
    return record instanceof HeroVo;
  },
});
