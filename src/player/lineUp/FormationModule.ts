/*
 * Joins the line-up and the formations in one window, and asks the server for the formations
 * whenever their panel is shown. The answer arrives through FormationData, which the panel listens
 * to.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { CORE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Module } from '../../widgets/Module';
import { TacticalInfoEvent } from './FormationEvents';
import { FormationModulPanel } from './FormationModulPanel';
import { FormationSetPanel } from './FormationSetPanel';

/**
 * Index of the formations in both `dataList` and `PanelList`. FormationSetPanel writes the same
 * number into `Module.curIdx`, so the three have to change together.
 */
const FORMATIONS = 1;

/** The line-up and its formations. Buttons in the panels take the place of tabs. */
export class FormationModule extends Module {
  override title = 'wz_json.19' /* 布阵 */;
  override dataList = [
    { idx: 0, txt: 1001200 /* 布阵 */, fun: Functions.lineUp },
    { idx: FORMATIONS, txt: 1001204 /* 阵法 */, fun: Functions.formations },
  ];
  override PanelList = [new FormationSetPanel(), new FormationModulPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    // With the tabs hidden, a button of FormationSetPanel leads to the formations.
    this.tabList.visible = false;
  }

  override showPanel(): void {
    super.showPanel();
    if (Module.curIdx !== FORMATIONS) return;
    MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent());
    tellFeatures('guideStep', Guides.formations, 1, Lesson.ends);
  }
}
