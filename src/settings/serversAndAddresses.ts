/**
 * Everything outside the application that a build talks to or trusts. Each deployment fills in its
 * own addresses and public keys here; the defaults of the product's own servers lead nowhere.
 */
export interface Deployment {
  /** Base address of the product's API server, without a trailing slash. */
  readonly apiUrl: string;
  /** Base address of the product's web site, without a trailing slash. */
  readonly siteUrl: string;
  /**
   * Base address of the hosted service that keeps accounts and their synced items. Its list of
   * return addresses must hold `tessaline://auth/callback**`: each sign-in adds its own state, and
   * an address that isn't on the list ends on the web site. Empty where there are no accounts.
   */
  readonly backendUrl: string;
  /** A second way to it, for networks that can't reach the first. */
  readonly backendMirrorUrl: string;
  /** The public key that names this client to the hosted service (any text). */
  readonly backendAnonKey: string;
  /** The voice that the product's server reads aloud with. */
  readonly cloudVoice: { readonly id: string; readonly name: string };
  /** Where people write when something is wrong. */
  readonly supportAddress: string;
  /** Hosts of the public translation endpoint; the second stands in when the first refuses. */
  readonly translationHosts: readonly [string, string];
  /** Base addresses of the chat-completions services that a user can bring a key of. */
  readonly chatServices: { readonly deepseek: string; readonly openai: string };
  /** Where speech models come from: the first that answers. The last is the public repository. */
  readonly modelSites: { readonly own: string; readonly mirror: string; readonly public: string };
  /** Signers of colloquial rules: key id to an ECDSA P-256 public key (base64 of its SPKI DER). */
  readonly rulesPublicKeys: Readonly<Record<string, string>>;
  /** Base address of the update server, without a trailing slash. */
  readonly updateUrl: string;
  /** Signer of installers and interface updates: an Ed25519 public key (base64 of its SPKI DER). */
  readonly updatePublicKey: string;
}

/** What a build without any settings of its own talks to. */
export const DEFAULT_DEPLOYMENT: Deployment = {
  apiUrl: 'https://api.tessaline.example',
  siteUrl: 'https://tessaline.example',
  backendUrl: '',
  backendMirrorUrl: '',
  backendAnonKey: '',
  cloudVoice: { id: 'ja-standard', name: 'Tessaline' },
  supportAddress: 'support@tessaline.example',
  translationHosts: ['https://translate.googleapis.com', 'https://translate.google.com'],
  chatServices: {
    deepseek: 'https://api.deepseek.com',
    openai: 'https://api.openai.com/v1',
  },
  modelSites: {
    own: 'https://models.tessaline.example',
    mirror: 'https://models-mirror.tessaline.example',
    public: 'https://huggingface.co',
  },
  rulesPublicKeys: {
    '2026-10':
      'MFkwEwYHKoZIzj0CAQYIKoZIzj0DAQcDQgAEbzpECFQMALkVI3LcLhU/ODn31q0nYAuah+jpEOKRceQMJtnRy59tM+phd32AlHNfOYdPQSrfo/sImjGBl/9r8w==',
  },
  updateUrl: 'https://update.tessaline.example',
  // Its private half was never kept: a build without a key of its own takes no update.
  updatePublicKey: 'MCowBQYDK2VwAyEAa2vMInmkqMrqkJd+doDT6QpLAaxHge236YzH5hVfAqg=',
};

/** Tests set this global before the first import to talk to servers of their own. */
const overrides = (globalThis as { tessalineDeployment?: Partial<Deployment> }).tessalineDeployment;

export const deployment: Deployment = { ...DEFAULT_DEPLOYMENT, ...overrides };
