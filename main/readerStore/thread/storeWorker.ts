// The thread that keeps whole feeds and searches them.
import { workerData } from 'node:worker_threads';
import { openDatabase } from '../../data/sqlite';
import { answerJobs } from '../../threads';
import { createStoreJobs } from './storeJobs';
import type { StorePlace } from './storeThread';

const { file, turns }: StorePlace = workerData;
const db = openDatabase(file);
// In this journal mode a power cut can take back the latest writes, but never break the file.
db.exec('pragma foreign_keys = on; pragma synchronous = normal');
answerJobs({ ...createStoreJobs(db, Date.now, turns) });
