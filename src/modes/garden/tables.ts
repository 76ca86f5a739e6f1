import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A level of the garden. */
export class YaoyuanVo extends record({
  yaoyuanid: from('id', num),
  /** Experience to the next level. */
  nextexp: from('exp', num),
  /** Herbs of a full bed. */
  number: num,
  /** Seconds that it takes to grow. */
  time: num,
  /** What a thief takes, and what is always left. */
  stealing: num,
  restrict: num,
}) {}

export class YaoyuanDefinition extends table('wf_yaoyuan', YaoyuanVo, 'yaoyuanid') {
  static get instance(): YaoyuanDefinition {
    return single(YaoyuanDefinition);
  }
}

/** A level of the garden's festival. */
export class HdYaoyAddVo extends record({
  id: num,
  level: num,
  /** Experience to the next level. */
  exp: num,
  reward: text,
  /** 1 at the last level. */
  level_max: num,
}) {}

export class HdYaoyAddDefinition extends table('hd_play_food', HdYaoyAddVo, 'level') {
  static get instance(): HdYaoyAddDefinition {
    return single(HdYaoyAddDefinition);
  }

  getList(): HdYaoyAddVo[] {
    return this.rows;
  }
}
