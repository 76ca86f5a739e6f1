import { from, num, record, table, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** A level of the garden. */
export class YaoyuanVo extends record({
  yaoyuanid: from('id', num),
  /** Experience that the next level needs. */
  nextexp: from('exp', num),
  /** Herbs of a ripe bed. */
  number: num,
  /** Seconds until a bed is ripe. */
  time: num,
  /** Herbs that a thief takes, and herbs that always stay for the owner. */
  stealing: num,
  restrict: num,
}) {}

export class YaoyuanDefinition extends table('wf_yaoyuan', YaoyuanVo, 'yaoyuanid') {
  static get instance(): YaoyuanDefinition {
    return single(YaoyuanDefinition);
  }
}

/** A level of the feast. */
export class HdYaoyAddVo extends record({
  id: num,
  level: num,
  /** Experience that the next level needs. */
  exp: num,
  reward: text,
  /** 1 for the last level. */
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
