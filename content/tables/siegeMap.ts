import { LAST } from './cities';

// The siege has fourteen areas with ten cities each. The city with the area's name is its main city. Screens know three
// main cities by their numbers: 117, 126 and 139.

const map = `
  竹海 笋芽村 听叶渡 绿窗镇 千节堡 空心桥 滴露驿 篾匠屯 摇青寨 半竿亭 竹海城
  鹿原 呦呦村 角落镇 追尾坡 青苔堡 四蹄驿 望鹿台 软草屯 月角寨 不鸣谷 鹿原城
  茶山 头采村 炒香镇 云雾坪 旗枪堡 三泡驿 回甘屯 壶嘴口 茶马寨 白露岭 茶山城
  雾泽 迷路村 灯笼渡 湿衣镇 浮木堡 蛙鸣滩 无影桥 芦花屯 白眉寨 三更驿 雾泽城
  白沙 拾贝村 潮印滩 晒网镇 灯塔堡 咸风渡 螺号寨 退潮屯 望帆台 浅水驿 白沙城
  盐滩 一粒村 镜面湾 白霜镇 盐仓堡 渴水驿 晾风坡 咸鱼渡 海泪寨 结晶屯 盐滩城
  雨巷 青伞村 檐下镇 水洼桥 蓑衣堡 听雨驿 苔阶寨 不晴谷 油纸坊 滴答渡 雨巷城
  枫林 落红村 秋信镇 霜叶坡 红墙堡 温酒驿 烧云寨 一叶渡 赤枝屯 晚晴台 枫林城
  铁脊 叮当村 炉边镇 煤灰坳 锤音堡 淬水驿 生锈桥 风箱屯 千钉寨 火星口 铁脊城
  金砂 淘金村 一夜镇 空袋坡 黄沙堡 驼铃驿 三两屯 发财渡 金牙寨 亮眼台 金砂城
  鸣沙 弯泉村 风笛镇 回声谷 唱沙堡 无井驿 赤脚坡 海市屯 沙鼓寨 蜃楼台 鸣沙城
  流火 余温村 焦木镇 烫脚坡 火塘堡 红石驿 吹灰寨 流火城 赤焰台 暖石屯 熄火渡
  断潮 回头村 碎浪镇 听涛崖 拦潮堡 残帆渡 断潮城 孤灯驿 锚石寨 鸥落滩 归舟屯
  天门 云梯村 接星镇 踏虚桥 半天堡 不归驿 摘月台 白鹤屯 九重寨 天门城`;

export interface Area {
  id: number;
  name: string;
  /** The stage of the campaign that opens the area. */
  level: number;
  /** The number of the area's first city. The numbers of its other cities follow. */
  firstCity: number;
  cities: string[];
  main: number;
}

const CITIES = 10;
const FIRST_STAGE = 160;
const STAGES_APART = 70;

export const areas: Area[] = map
  .trim()
  .split('\n')
  .map((line, k) => {
    const [name, ...cities] = line.trim().split(' ');
    const firstCity = k * CITIES + 1;
    const level = Math.min(FIRST_STAGE + k * STAGES_APART, LAST);
    return { id: k + 1, name, level, firstCity, cities, main: firstCity + cities.indexOf(`${name}城`) };
  });

/**
 * Places of the ten towns of an area: three in a row, with every second row a little further right, and the main city
 * below.
 */
export const townPlaces = Array.from({ length: CITIES }, (_, k): [x: number, y: number] => {
  const row = Math.floor(k / 3);
  return [130 + (k % 3) * 182 + (row % 2) * 20, 340 + row * 170];
});
