/** How much room downloads may take, in gigabytes. */
export const ROOM_CHOICES = [2, 5, 10, 20] as const;
export const USUAL_ROOM = 10;
