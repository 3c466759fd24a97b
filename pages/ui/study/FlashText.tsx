import styles from './FlashText.module.css';

/** A short answer to what the learner did, over everything else, so that nothing moves for it. */
export const FlashText = ({ text }: { readonly text: string | null }) =>
  text && (
    <p role="status" className={styles.flash}>
      {text}
    </p>
  );
