import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { LogKinds } from '../../config/logKinds';
import { UI_ID_ROLE } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later, loadViews } from '../../core/later';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { RoleData } from '../RoleData';
import { HeroVo, newHero } from './HeroVo';
import { LevelUpPanel } from './LevelUpPanel';
import { heroSteps } from './steps';
import { canRaiseTeam, raiseTeam } from './teamUp';

const views = later(() => import('./RoleModule'));

/** The window of heroes, the popup about a hero, and the lists to choose heroes from. */
export const heroes = feature({
  windows: { [UI_ID_ROLE]: { view: () => new views.RoleModule(), calls: () => RoleData.instance.calls } },
  rewardKinds: { hero: (id) => newHero(id) },
  logValues: { [LogKinds.hero]: (value) => newHero(Number(value)).name },
  steps: heroSteps,
  lessons: {
    [Guides.levels]: { 1: { canDo: canRaiseTeam, last: 1 } },
    [Guides.breakthrough]: { 1: { canDo: () => !!RoleData.instance.leader?.getCanAdvanced(), last: 3 } },
  },
  useOfGoods: () => (canRaiseTeam() ? { deed: getLanguage(1009000 /* 全队提升 */), press: raiseTeam } : undefined),
  levelRises(level) {
    const { level: before } = RoleData.instance;
    if (level > before) LevelUpPanel.instance.add(before);
  },
  mainBuilt: () => void loadViews().then(() => isOpen(Functions.heroes) && views.prepareFirstHero()),
  signOut: () => LevelUpPanel.instance.forget(),
  showDetail(record) {
    if (record instanceof HeroVo) RoleTip.instance.show(record);
    return record instanceof HeroVo;
  },
});
