import { type CSSProperties, useEffect, useRef, useState } from 'react'
import { picker } from './picker'
import type { Scanner as phone } from './scanner'

const look = async (picture: ImageBitmapSource) => {
  const { BarcodeDetector } = await import('qr/decode.js')
  const [code] = await new BarcodeDetector().detect(picture)
  return code?.rawValue ?? ''
}

const useCamera = () => {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    const camera = navigator.mediaDevices?.getUserMedia({ video: { facingMode: 'environment' } })
    const stream = camera?.catch(() => undefined)
    void stream?.then(found => {
      if (video.current && found) video.current.srcObject = found
    })
    return () => void stream?.then(found => found?.getTracks().forEach(track => void track.stop()))
  }, [])
  return video
}

/** Uses the browser's camera, if any. A picture or a typed code works as well. */
export const Scanner: typeof phone = ({ onRead }) => {
  const video = useCamera()
  const [held, hold] = useState('')
  const [words, say] = useState('')

  useEffect(() => {
    const timer = setInterval(async () => {
      const text = held || (video.current?.videoWidth ? await look(video.current).catch(() => '') : '')
      if (text) onRead(text)
    }, 300)
    return () => clearInterval(timer)
  }, [held, onRead, video])

  const choose = async () => {
    const [picture] = await picker.choose({ maxWidth: 1024, quality: 1 })
    if (!picture) return
    const text = await picture()
      .then(async ({ path }) => look(await (await fetch(path)).blob()))
      .catch(() => '')
    hold(text)
    say(text ? '' : '图片中没有二维码')
  }
  return (
    <div style={styles.view}>
      <video ref={video} autoPlay muted playsInline style={styles.video} />
      <form
        style={styles.panel}
        onSubmit={event => {
          event.preventDefault()
          hold(String(new FormData(event.currentTarget).get('code')))
        }}
      >
        <input name="code" placeholder="输入二维码内容" aria-label="输入二维码内容" style={styles.field} />
        <input type="submit" value="读取" style={styles.button} />
        <input type="button" value="选择图片" onClick={choose} style={styles.button} />
        <output style={styles.words}>{words}</output>
      </form>
    </div>
  )
}

const font = '15px SourceHanSansCN-Regular, sans-serif'

const styles = {
  view: { position: 'absolute', inset: 0, background: '#222' },
  video: { width: '100%', height: '100%', objectFit: 'cover' },
  panel: {
    position: 'absolute',
    zIndex: 1,
    left: 16,
    right: 16,
    bottom: 130,
    display: 'flex',
    flexWrap: 'wrap',
    gap: 8,
  },
  field: { flex: 1, minWidth: 0, height: 44, padding: '0 12px', border: 0, borderRadius: 6, font },
  button: {
    height: 44,
    padding: '0 12px',
    border: 0,
    borderRadius: 6,
    background: '#fff',
    color: '#333',
    font,
  },
  words: { width: '100%', font, color: '#fff', textAlign: 'center' },
} satisfies Record<string, CSSProperties>
