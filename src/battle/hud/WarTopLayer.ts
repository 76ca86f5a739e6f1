import { Component } from '../../engine/component';
import { GREAT } from '../SkillVo';
import { WarData } from '../WarData';
import { CountryWarStatPanel } from './CountryWarStatPanel';
import { WarSkillPanel } from './WarSkillPanel';

/** The layer above the fight. It announces great skills, and the fighters of a duel. */
export class WarTopLayer extends Component {
  private countryWarStartPanel?: CountryWarStatPanel;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  /** Announces `skillVo`, if it is a great skill. */
  skillChange(): void {
    const { skillVo } = WarData.instance;
    if (skillVo?.type === GREAT) WarSkillPanel.setSkill(skillVo);
  }

  showCountryWarStart(): void {
    this.countryWarStartPanel ??= new CountryWarStatPanel();
    this.countryWarStartPanel.show(this);
  }

  reset(): void {
    WarSkillPanel.destroy();
    this.countryWarStartPanel?.end();
  }
}
