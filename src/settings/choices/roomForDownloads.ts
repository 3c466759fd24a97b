/** How much room downloads may take, in gigabytes, to choose from. */
export const ROOM_CHOICES = [2, 5, 10, 20] as const;
