import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { HeroInfoCommand } from './hero/HeroCommands';
import { HeroInfoEvent } from './hero/HeroEvents';
import { RoleData } from './RoleData';

export const player = feature({
  core: [[HeroInfoEvent, HeroInfoCommand]],
  pushes: { 6002: [CORE, HeroInfoEvent] },
  resources: {
    lord_exp({ number }) {
      RoleData.instance.exp = number;
    },
  },
  otherResource(code, total) {
    (RoleData.instance as Record<string, any>)[code] = total;
  },
  dayFirstSeen: () => RoleData.instance.raiseDailyMarks(),
  newDay() {
    RoleData.instance.worships = [];
  },
  afterNewDay: () => RoleData.instance.updateInfo++,
  linkRestored({ pid, roleid, dungeonId, level, exp }) {
    Object.assign(RoleData.instance, { pid, roleid, dungeonId, level, exp });
  },
  signOut() {
    RoleData.instance.heroList = [];
    RoleData.instance.power = 0;
  },
});
