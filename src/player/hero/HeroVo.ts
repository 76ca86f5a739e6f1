import { UnitVo } from '../../config/tables/UnitVo';

/** One owned hero: its row of the hero table with the server's growth laid over it. */
export class HeroVo extends UnitVo {
  /** The hero's own id; one kind of hero can be held several times. */
  id = 0;
  /** 0 outside the line-up, 1 to 7 in front, 8 to 11 in reserve. */
  teamPos = 0;
}
