/** Points in the weekly race: the most for growth and for activity, and what a day and an hour of activity bring. */
export const racePays = { progress: 600, activity: 400, day: 40, hour: 2 };
