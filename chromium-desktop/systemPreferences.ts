/** Only macOS asks for these; elsewhere the devices are open to programs. */
export const systemPreferences = {
  getMediaAccessStatus: (_type: string): string => 'granted',
  askForMediaAccess: async (_type: string): Promise<boolean> => true,
  isTrustedAccessibilityClient: (_prompt: boolean): boolean => false,
};
