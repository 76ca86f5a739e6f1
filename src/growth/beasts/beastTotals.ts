import { type Attribute, addAtt1 } from '../../config/formats/attributes';
import { isOpen } from '../../core/feature';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { MainSkillData } from './MainSkillData';
import { BEASTS, beastGate } from './rules';

const sum = (gains: Attribute[]): Attribute[] => gains.reduce<Attribute[]>(addAtt1, []);

/** Shows what all beasts and their books give together. */
export function showBeastTotals(): void {
  const beasts = MainSkillData.instance;
  const open = BEASTS.filter((beast) => isOpen(beastGate(beast)));
  const power = open.reduce((total, beast) => total + beasts.getPower(beast), 0);
  TotalsPop.instance.show(1004038 /* 圣兽总览 */, power, [
    { title: 1004014 /* 圣兽 */, lines: sum(open.flatMap((beast) => beasts.getRow(beast)?.getAttributes() ?? [])) },
    { title: 1004051 /* 兽书 */, lines: sum(open.flatMap((beast) => beasts.getGains(beast))) },
  ]);
}
