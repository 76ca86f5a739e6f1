import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { HeroInfoCommand } from './hero/HeroCommands';
import { HeroInfoEvent } from './hero/HeroEvents';
import { RoleData } from './RoleData';

export const player = feature({
  core: [[HeroInfoEvent, HeroInfoCommand]],
  pushes: { 6002: [CORE, HeroInfoEvent] },
  signOut() {
    RoleData.instance.heroList = [];
    RoleData.instance.power = 0;
  },
});
