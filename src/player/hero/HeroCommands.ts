import { RoleData } from '../RoleData';
import type { HeroInfoEvent } from './HeroEvents';
import { HeroVo } from './HeroVo';

/** Adds heroes to the roster, or replaces them there. */
export class HeroInfoCommand {
  execute({ data }: HeroInfoEvent): void {
    const role = RoleData.instance;
    for (const record of data) {
      let hero = role.heroList.find(({ id }) => id === record.id);
      if (!hero) role.heroList.push((hero = new HeroVo()));
      Object.assign(hero, record);
    }
    role.update++;
  }
}
