// Round numbers of power, which a day's growth passes or comes near to.

/** The roundest number that the power has passed by this gain, or else the next one. */
export function markOf(power: number, gain: number): { mark: number; isPassed: boolean } {
  const unit = 10 ** Math.max(2, Math.floor(Math.log10(power)) - 1);
  const steps = [10 * unit, 5 * unit, unit, unit / 2];
  const last = (step: number) => step * Math.floor(power / step);
  const passed = steps.find((step) => power - gain < last(step));
  return passed ? { mark: last(passed), isPassed: true } : { mark: last(unit / 2) + unit / 2, isPassed: false };
}
