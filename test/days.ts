/**
 * A time by this machine's clock: `timeAt('2030-05-01 12:00')`. Without a date, it is on the day of `now`:
 * `timeAt('23:59:40')`. '24:00' is the midnight at the end of the day.
 */
export function timeAt(time: string, now = Date.now()): number {
  const [clock, date] = time.split(' ').reverse();
  const [hours, minutes = 0, seconds = 0] = clock.split(':').map(Number);
  return new Date(date ? `${date} 00:00` : now).setHours(hours, minutes, seconds, 0);
}
