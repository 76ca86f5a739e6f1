/**
 * A moment by the clock on the wall: `timeAt('2030-05-01 12:00')`, or without a date on the day of `now`: `timeAt('23:59:40')`.
 * '24:00' is the midnight that ends the day.
 */
export function timeAt(time: string, now = Date.now()): number {
  const [clock, date] = time.split(' ').reverse();
  const [hours, minutes = 0, seconds = 0] = clock.split(':').map(Number);
  return new Date(date ? `${date} 00:00` : now).setHours(hours, minutes, seconds, 0);
}
