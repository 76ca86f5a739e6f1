import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { HeroInfoCommand } from './hero/HeroCommands';
import { HeroInfoEvent } from './hero/HeroEvents';
import { RoleData } from './RoleData';

export const player = feature({
  core: [[HeroInfoEvent, HeroInfoCommand]],
  pushes: { 6002: [CORE, HeroInfoEvent] },
  linkRestored({ pid, roleid, dungeonId, level, exp }) {
    Object.assign(RoleData.instance, { pid, roleid, dungeonId, level, exp });
  },
  signOut() {
    RoleData.instance.heroList = [];
    RoleData.instance.power = 0;
  },
});
