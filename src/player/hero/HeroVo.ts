import { UnitVo } from '../../config/tables/UnitVo';

/**
 * One owned hero: its row of the hero table with the server's growth laid over it. An empty place of the line-up is one
 * too, with the id 0 in front and -1 in reserve.
 */
export class HeroVo extends UnitVo {
  /** The hero's own id; one kind of hero can be held several times. */
  override id = 0;
  /** 0 outside the line-up, 1 to 7 in front, 8 to 11 in reserve. */
  teamPos = 0;

  override level = 1;
  /** Advances. */
  stages = 0;
  star = 0;
  /** How often each value was trained. */
  atkLtCnt = 0;
  defLtCnt = 0;
  mdefLtCnt = 0;
  hpLtCnt = 0;
  /** Stage that opens an empty place; 0 once it is open. */
  openLv = 0;
  /** In the tavern: how well the player is known to the hero; -1 once it was recruited. */
  intimacy = 0;
  awakenLv = 0;
  soarLv = 0;

  /** Present values, growth included. */
  atk = 0;
  mdef = 0;
  override def = 0;
  override m_def = 0;
  override hp = 0;
  override skillAddRate = 0;
  override skillResRate = 0;
}
