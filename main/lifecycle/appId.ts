/** Windows and macOS know the installed application by it. Another one would be another application. */
export const APP_ID = 'com.tessaline.desktop';
